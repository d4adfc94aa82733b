// Written by `npm run types` from the migrations. Don't edit.
export type Json = string | number | boolean | null | {[key: string]: Json | undefined} | Json[];

export interface Database {
  public: {
    Tables: {
      achievements: {
        Row: {created_at: string; detail: string; icon: string; id: string; kind: 'tournament' | 'manual'; points: number; title: string; user_id: string};
        Insert: {created_at?: string; detail?: string; icon?: string; id?: string; kind: 'tournament' | 'manual'; points?: number; title: string; user_id: string};
        Update: {created_at?: string; detail?: string; icon?: string; id?: string; kind?: 'tournament' | 'manual'; points?: number; title?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'achievements_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      admin_point_adjustments: {
        Row: {created_at: string; id: number; points_after: number; points_before: number; reason: string; user_id: string};
        Insert: {created_at?: string; id?: number; points_after: number; points_before: number; reason: string; user_id: string};
        Update: {created_at?: string; id?: number; points_after?: number; points_before?: number; reason?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'admin_point_adjustments_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      announcement_seen: {
        Row: {announcement_id: string; user_id: string};
        Insert: {announcement_id: string; user_id: string};
        Update: {announcement_id?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'announcement_seen_announcement_id_fkey'; columns: ["announcement_id"]; isOneToOne: false; referencedRelation: 'announcements'; referencedColumns: ["id"]}, {foreignKeyName: 'announcement_seen_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      announcements: {
        Row: {action_label: string | null; action_route: string | null; body: string; created_at: string; ends_at: string | null; id: string; image_url: string | null; published: boolean; title: string};
        Insert: {action_label?: string | null; action_route?: string | null; body?: string; created_at?: string; ends_at?: string | null; id?: string; image_url?: string | null; published?: boolean; title: string};
        Update: {action_label?: string | null; action_route?: string | null; body?: string; created_at?: string; ends_at?: string | null; id?: string; image_url?: string | null; published?: boolean; title?: string};
        Relationships: [];
      };
      app_admins: {
        Row: {user_id: string};
        Insert: {user_id: string};
        Update: {user_id?: string};
        Relationships: [{foreignKeyName: 'app_admins_user_id_fkey'; columns: ["user_id"]; isOneToOne: true; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      blocks: {
        Row: {blocked_id: string; blocker_id: string; created_at: string};
        Insert: {blocked_id: string; blocker_id?: string; created_at?: string};
        Update: {blocked_id?: string; blocker_id?: string; created_at?: string};
        Relationships: [{foreignKeyName: 'blocks_blocked_id_fkey'; columns: ["blocked_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'blocks_blocker_id_fkey'; columns: ["blocker_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      feed_posts: {
        Row: {author_id: string; body: string | null; created_at: string; edited_at: string | null; id: string; image_url: string | null; match_post_id: string | null; result_id: string | null; tagged_ids: string[] | null};
        Insert: {author_id: string; body?: string | null; created_at?: string; edited_at?: string | null; id?: string; image_url?: string | null; match_post_id?: string | null; result_id?: string | null; tagged_ids?: string[] | null};
        Update: {author_id?: string; body?: string | null; created_at?: string; edited_at?: string | null; id?: string; image_url?: string | null; match_post_id?: string | null; result_id?: string | null; tagged_ids?: string[] | null};
        Relationships: [{foreignKeyName: 'feed_posts_author_id_fkey'; columns: ["author_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'feed_posts_match_post_id_fkey'; columns: ["match_post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'feed_posts_result_id_fkey'; columns: ["result_id"]; isOneToOne: true; referencedRelation: 'match_results'; referencedColumns: ["id"]}];
      };
      follows: {
        Row: {created_at: string; follower_id: string; following_id: string};
        Insert: {created_at?: string; follower_id?: string; following_id: string};
        Update: {created_at?: string; follower_id?: string; following_id?: string};
        Relationships: [{foreignKeyName: 'follows_follower_id_fkey'; columns: ["follower_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'follows_following_id_fkey'; columns: ["following_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      friendships: {
        Row: {accepted_at: string | null; addressee_id: string; created_at: string; id: string; requester_id: string; status: 'pending' | 'accepted'};
        Insert: {accepted_at?: string | null; addressee_id: string; created_at?: string; id?: string; requester_id?: string; status?: 'pending' | 'accepted'};
        Update: {accepted_at?: string | null; addressee_id?: string; created_at?: string; id?: string; requester_id?: string; status?: 'pending' | 'accepted'};
        Relationships: [{foreignKeyName: 'friendships_addressee_id_fkey'; columns: ["addressee_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'friendships_requester_id_fkey'; columns: ["requester_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_likes: {
        Row: {post_id: string; user_id: string};
        Insert: {post_id: string; user_id: string};
        Update: {post_id?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'match_likes_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'match_likes_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_photos: {
        Row: {created_at: string; id: string; post_id: string; url: string; user_id: string};
        Insert: {created_at?: string; id?: string; post_id: string; url: string; user_id: string};
        Update: {created_at?: string; id?: string; post_id?: string; url?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'match_photos_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'match_photos_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_posts: {
        Row: {active_days: number; challenge_id: string | null; city: string; confirm_at: string | null; confirm_hours: number | null; court_booked: boolean; court_fee: 'split' | 'host'; created_at: string; district: string; expires_at: string; format: 'Tekler' | 'Çiftler' | 'Karma çiftler'; friendly: boolean; host_id: string | null; id: string; match_date: string; match_time: string; not_played_reason: string | null; owner_id: string; pick_mode: 'first' | 'manual'; poll_id: string | null; random_pick: boolean; roster_confirmed_at: string | null; score_until: string; selected_ids: string[] | null; status: 'open' | 'cancelled' | 'completed' | 'not_played'; venue: string; walkover_side: 'A' | 'B' | null};
        Insert: {active_days?: number; challenge_id?: string | null; city?: string; confirm_at?: string | null; confirm_hours?: number | null; court_booked?: boolean; court_fee?: 'split' | 'host'; created_at?: string; district?: string; expires_at: string; format: 'Tekler' | 'Çiftler' | 'Karma çiftler'; friendly?: boolean; host_id?: string | null; id?: string; match_date: string; match_time: string; not_played_reason?: string | null; owner_id: string; pick_mode?: 'first' | 'manual'; poll_id?: string | null; random_pick?: boolean; roster_confirmed_at?: string | null; score_until?: string; selected_ids?: string[] | null; status?: 'open' | 'cancelled' | 'completed' | 'not_played'; venue: string; walkover_side?: 'A' | 'B' | null};
        Update: {active_days?: number; challenge_id?: string | null; city?: string; confirm_at?: string | null; confirm_hours?: number | null; court_booked?: boolean; court_fee?: 'split' | 'host'; created_at?: string; district?: string; expires_at?: string; format?: 'Tekler' | 'Çiftler' | 'Karma çiftler'; friendly?: boolean; host_id?: string | null; id?: string; match_date?: string; match_time?: string; not_played_reason?: string | null; owner_id?: string; pick_mode?: 'first' | 'manual'; poll_id?: string | null; random_pick?: boolean; roster_confirmed_at?: string | null; score_until?: string; selected_ids?: string[] | null; status?: 'open' | 'cancelled' | 'completed' | 'not_played'; venue?: string; walkover_side?: 'A' | 'B' | null};
        Relationships: [{foreignKeyName: 'match_posts_host_id_fkey'; columns: ["host_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'match_posts_owner_id_fkey'; columns: ["owner_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_results: {
        Row: {awaiting_ids: string[] | null; changes: Json | null; confirmed_at: string | null; created_at: string; dispute_reason: string | null; format: 'Tekler' | 'Çiftler'; id: string; opponent2_id: string | null; opponent_change: number | null; opponent_id: string; partner_id: string | null; played_at: string; post_id: string | null; reporter_change: number | null; reporter_id: string; score: string | null; status: 'pending' | 'confirmed' | 'disputed' | 'void'; unranked_ids: string[] | null; winner_id: string | null};
        Insert: {awaiting_ids?: string[] | null; changes?: Json | null; confirmed_at?: string | null; created_at?: string; dispute_reason?: string | null; format: 'Tekler' | 'Çiftler'; id?: string; opponent2_id?: string | null; opponent_change?: number | null; opponent_id: string; partner_id?: string | null; played_at: string; post_id?: string | null; reporter_change?: number | null; reporter_id: string; score?: string | null; status?: 'pending' | 'confirmed' | 'disputed' | 'void'; unranked_ids?: string[] | null; winner_id?: string | null};
        Update: {awaiting_ids?: string[] | null; changes?: Json | null; confirmed_at?: string | null; created_at?: string; dispute_reason?: string | null; format?: 'Tekler' | 'Çiftler'; id?: string; opponent2_id?: string | null; opponent_change?: number | null; opponent_id?: string; partner_id?: string | null; played_at?: string; post_id?: string | null; reporter_change?: number | null; reporter_id?: string; score?: string | null; status?: 'pending' | 'confirmed' | 'disputed' | 'void'; unranked_ids?: string[] | null; winner_id?: string | null};
        Relationships: [{foreignKeyName: 'match_results_opponent2_id_fkey'; columns: ["opponent2_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'match_results_opponent_id_fkey'; columns: ["opponent_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'match_results_partner_id_fkey'; columns: ["partner_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'match_results_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'match_results_reporter_id_fkey'; columns: ["reporter_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_votes: {
        Row: {created_at: string; post_id: string; side: 'A' | 'B' | null; vote: 'join' | 'pass'; voter_id: string};
        Insert: {created_at?: string; post_id: string; side?: 'A' | 'B' | null; vote: 'join' | 'pass'; voter_id: string};
        Update: {created_at?: string; post_id?: string; side?: 'A' | 'B' | null; vote?: 'join' | 'pass'; voter_id?: string};
        Relationships: [{foreignKeyName: 'match_votes_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'match_votes_voter_id_fkey'; columns: ["voter_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      messages: {
        Row: {body: string; created_at: string; edited_at: string | null; id: number; read_at: string | null; recipient_id: string; sender_id: string};
        Insert: {body: string; created_at?: string; edited_at?: string | null; id?: number; read_at?: string | null; recipient_id: string; sender_id?: string};
        Update: {body?: string; created_at?: string; edited_at?: string | null; id?: number; read_at?: string | null; recipient_id?: string; sender_id?: string};
        Relationships: [{foreignKeyName: 'messages_recipient_id_fkey'; columns: ["recipient_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'messages_sender_id_fkey'; columns: ["sender_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      no_show_reports: {
        Row: {absent_id: string; created_at: string; id: string; object_reason: string | null; points_taken: number; post_id: string | null; reporter_id: string | null; status: 'active' | 'objected' | 'lifted'};
        Insert: {absent_id: string; created_at?: string; id?: string; object_reason?: string | null; points_taken?: number; post_id?: string | null; reporter_id?: string | null; status?: 'active' | 'objected' | 'lifted'};
        Update: {absent_id?: string; created_at?: string; id?: string; object_reason?: string | null; points_taken?: number; post_id?: string | null; reporter_id?: string | null; status?: 'active' | 'objected' | 'lifted'};
        Relationships: [{foreignKeyName: 'no_show_reports_absent_id_fkey'; columns: ["absent_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'no_show_reports_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'no_show_reports_reporter_id_fkey'; columns: ["reporter_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      notifications: {
        Row: {actor_id: string | null; body: string; created_at: string; id: number; kind: string; link: string | null; read_at: string | null; title: string; user_id: string};
        Insert: {actor_id?: string | null; body?: string; created_at?: string; id?: number; kind: string; link?: string | null; read_at?: string | null; title: string; user_id: string};
        Update: {actor_id?: string | null; body?: string; created_at?: string; id?: number; kind?: string; link?: string | null; read_at?: string | null; title?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'notifications_actor_id_fkey'; columns: ["actor_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'notifications_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      presence: {
        Row: {last_seen_at: string; user_id: string};
        Insert: {last_seen_at?: string; user_id: string};
        Update: {last_seen_at?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'presence_user_id_fkey'; columns: ["user_id"]; isOneToOne: true; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      profiles: {
        Row: {age: number | null; avatar_url: string | null; ban_reason: string | null; banned_until: string | null; birth_year: number | null; city: string | null; created_at: string; district: string | null; dm_policy: 'everyone' | 'following' | 'friends' | 'nobody'; full_name: string | null; gender: 'K' | 'E' | null; id: string; instagram: string | null; is_coach: boolean; level: 'baslangic' | 'orta' | 'ileri' | 'turnuva' | null; level_test_at: string | null; play_format: 'tekler' | 'ciftler' | 'ikisi' | null; play_times: ('hafta_ici_sabah' | 'hafta_ici_aksam' | 'hafta_sonu')[]; points: number; push_muted: string[]; rated_matches: number; username: string | null; weekly_digest: boolean; whatsapp: string | null; wins: number};
        Insert: {age?: number | null; avatar_url?: string | null; ban_reason?: string | null; banned_until?: string | null; birth_year?: number | null; city?: string | null; created_at?: string; district?: string | null; dm_policy?: 'everyone' | 'following' | 'friends' | 'nobody'; full_name?: string | null; gender?: 'K' | 'E' | null; id: string; instagram?: string | null; is_coach?: boolean; level?: 'baslangic' | 'orta' | 'ileri' | 'turnuva' | null; level_test_at?: string | null; play_format?: 'tekler' | 'ciftler' | 'ikisi' | null; play_times?: ('hafta_ici_sabah' | 'hafta_ici_aksam' | 'hafta_sonu')[]; points?: number; push_muted?: string[]; rated_matches?: number; username?: string | null; weekly_digest?: boolean; whatsapp?: string | null; wins?: number};
        Update: {age?: number | null; avatar_url?: string | null; ban_reason?: string | null; banned_until?: string | null; birth_year?: number | null; city?: string | null; created_at?: string; district?: string | null; dm_policy?: 'everyone' | 'following' | 'friends' | 'nobody'; full_name?: string | null; gender?: 'K' | 'E' | null; id?: string; instagram?: string | null; is_coach?: boolean; level?: 'baslangic' | 'orta' | 'ileri' | 'turnuva' | null; level_test_at?: string | null; play_format?: 'tekler' | 'ciftler' | 'ikisi' | null; play_times?: ('hafta_ici_sabah' | 'hafta_ici_aksam' | 'hafta_sonu')[]; points?: number; push_muted?: string[]; rated_matches?: number; username?: string | null; weekly_digest?: boolean; whatsapp?: string | null; wins?: number};
        Relationships: [];
      };
      push_tokens: {
        Row: {platform: 'android' | 'ios'; token: string; updated_at: string; user_id: string};
        Insert: {platform?: 'android' | 'ios'; token: string; updated_at?: string; user_id?: string};
        Update: {platform?: 'android' | 'ios'; token?: string; updated_at?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'push_tokens_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      rating_history: {
        Row: {created_at: string; id: number; points_after: number; points_before: number; user_id: string};
        Insert: {created_at?: string; id?: number; points_after: number; points_before: number; user_id: string};
        Update: {created_at?: string; id?: number; points_after?: number; points_before?: number; user_id?: string};
        Relationships: [{foreignKeyName: 'rating_history_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      reports: {
        Row: {comment_id: string | null; created_at: string; details: string | null; id: string; listing_id: string | null; message_id: number | null; post_id: string | null; reason: 'harassment' | 'spam' | 'inappropriate' | 'cheating' | 'other'; reported_user_id: string | null; reporter_id: string | null; status: 'open' | 'reviewed'};
        Insert: {comment_id?: string | null; created_at?: string; details?: string | null; id?: string; listing_id?: string | null; message_id?: number | null; post_id?: string | null; reason: 'harassment' | 'spam' | 'inappropriate' | 'cheating' | 'other'; reported_user_id?: string | null; reporter_id?: string | null; status?: 'open' | 'reviewed'};
        Update: {comment_id?: string | null; created_at?: string; details?: string | null; id?: string; listing_id?: string | null; message_id?: number | null; post_id?: string | null; reason?: 'harassment' | 'spam' | 'inappropriate' | 'cheating' | 'other'; reported_user_id?: string | null; reporter_id?: string | null; status?: 'open' | 'reviewed'};
        Relationships: [{foreignKeyName: 'reports_message_id_fkey'; columns: ["message_id"]; isOneToOne: false; referencedRelation: 'messages'; referencedColumns: ["id"]}, {foreignKeyName: 'reports_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'feed_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'reports_reported_user_id_fkey'; columns: ["reported_user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'reports_reporter_id_fkey'; columns: ["reporter_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      season_results: {
        Row: {city: string | null; corrected: boolean; district: string | null; players_tr: number; points: number; rank_city: number | null; rank_district: number | null; rank_tr: number; season: number; season_matches: number; season_wins: number; seen_at: string | null; user_id: string; wins: number};
        Insert: {city?: string | null; corrected?: boolean; district?: string | null; players_tr: number; points: number; rank_city?: number | null; rank_district?: number | null; rank_tr: number; season: number; season_matches: number; season_wins: number; seen_at?: string | null; user_id: string; wins: number};
        Update: {city?: string | null; corrected?: boolean; district?: string | null; players_tr?: number; points?: number; rank_city?: number | null; rank_district?: number | null; rank_tr?: number; season?: number; season_matches?: number; season_wins?: number; seen_at?: string | null; user_id?: string; wins?: number};
        Relationships: [{foreignKeyName: 'season_results_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      share_rewards: {
        Row: {created_at: string; decided_at: string | null; id: string; link: string | null; points: number; post_id: string | null; status: 'pending' | 'approved' | 'rejected'; user_id: string};
        Insert: {created_at?: string; decided_at?: string | null; id?: string; link?: string | null; points?: number; post_id?: string | null; status?: 'pending' | 'approved' | 'rejected'; user_id: string};
        Update: {created_at?: string; decided_at?: string | null; id?: string; link?: string | null; points?: number; post_id?: string | null; status?: 'pending' | 'approved' | 'rejected'; user_id?: string};
        Relationships: [{foreignKeyName: 'share_rewards_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'share_rewards_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      support_chat: {
        Row: {body: string; created_at: string; from_admin: boolean; id: number; read_at: string | null; user_id: string};
        Insert: {body: string; created_at?: string; from_admin?: boolean; id?: number; read_at?: string | null; user_id: string};
        Update: {body?: string; created_at?: string; from_admin?: boolean; id?: number; read_at?: string | null; user_id?: string};
        Relationships: [{foreignKeyName: 'support_chat_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      support_messages: {
        Row: {body: string; category: 'hata' | 'oneri' | 'hesap' | 'diger'; created_at: string; device: string | null; id: number; status: 'open' | 'closed'; user_id: string | null};
        Insert: {body: string; category: 'hata' | 'oneri' | 'hesap' | 'diger'; created_at?: string; device?: string | null; id?: number; status?: 'open' | 'closed'; user_id?: string | null};
        Update: {body?: string; category?: 'hata' | 'oneri' | 'hesap' | 'diger'; created_at?: string; device?: string | null; id?: number; status?: 'open' | 'closed'; user_id?: string | null};
        Relationships: [{foreignKeyName: 'support_messages_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      user_badges: {
        Row: {badge: string; earned_at: string; user_id: string};
        Insert: {badge: string; earned_at?: string; user_id: string};
        Update: {badge?: string; earned_at?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'user_badges_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      user_penalties: {
        Row: {created_at: string; id: string; reason: string; user_id: string};
        Insert: {created_at?: string; id?: string; reason: string; user_id: string};
        Update: {created_at?: string; id?: string; reason?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'user_penalties_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
    };
    Views: Record<never, never>;
    Functions: {
      admin_add_achievement: {Args: {p_user: string; p_title: string; p_detail?: string; p_icon?: string}; Returns: undefined};
      admin_add_match: {Args: {p: Json}; Returns: undefined};
      admin_ban: {Args: {p_user: string; days?: number; reason?: string}; Returns: undefined};
      admin_cancel_post: {Args: {p_post: string; reason?: string}; Returns: undefined};
      admin_clear_penalties: {Args: {p_user: string}; Returns: undefined};
      admin_create_post: {Args: {p_owner: string; p_format: string; p_city: string; p_district: string; p_venue: string; p_date: string; p_time: string; p_court_booked: boolean; p_court_fee: string}; Returns: undefined};
      admin_decide_no_show: {Args: {p_report: string; p_uphold: boolean}; Returns: undefined};
      admin_decide_result: {Args: {result_id: string; decision: string; new_score?: string}; Returns: undefined};
      admin_decide_share_reward: {Args: {p_id: string; p_approve: boolean}; Returns: undefined};
      admin_member_info: {Args: {p_user: string}; Returns: {email: string; is_admin: boolean; banned_until: string; ban_reason: string; penalties: number; joined_at: string; last_sign_in_at: string}};
      admin_penalize: {Args: {p_user: string; reason: string}; Returns: undefined};
      admin_remove_achievement: {Args: {p_id: string}; Returns: undefined};
      admin_replace_player: {Args: {p_post: string; p_old: string; p_new: string}; Returns: undefined};
      admin_revise_result: {Args: {result_id: string; decision: string; new_score?: string}; Returns: undefined};
      admin_roster_add: {Args: {p_post: string; p_user: string; p_side: string}; Returns: undefined};
      admin_roster_remove: {Args: {p_post: string; p_user: string}; Returns: undefined};
      admin_send_support: {Args: {p_user: string; body: string}; Returns: undefined};
      admin_set_admin: {Args: {p_user: string; make_admin: boolean}; Returns: undefined};
      admin_set_points: {Args: {p_user: string; p_points: number; p_reason: string}; Returns: undefined};
      admin_suspicious_pairs: {Args: {p_days?: number}; Returns: {player_a: string; player_b: string; name_a: string; name_b: string; a_wins: number; b_wins: number; matches: number; newest_account: string}[]};
      admin_unban: {Args: {p_user: string}; Returns: undefined};
      admin_update_post: {Args: {p_post: string; p_date: string; p_time: string; p_venue: string; p_court_booked: boolean; p_court_fee: string}; Returns: undefined};
      claim_push_tickets: {Args: Record<PropertyKey, never>; Returns: {ticket: string; token: string}[]};
      claim_pushes: {Args: {p_now?: string}; Returns: {notification_ids: number[]; tokens: string[]; title: string; body: string; link: string}[]};
      confirm_lineup: {Args: {p_post: string; p_team_a: string[]; p_team_b: string[]; p_random?: boolean; p_owner_plays?: boolean}; Returns: undefined};
      confirm_match_result: {Args: {result_id: string}; Returns: undefined};
      confirm_roster: {Args: {p_post: string}; Returns: undefined};
      delete_my_account: {Args: Record<PropertyKey, never>; Returns: undefined};
      dispute_match_result: {Args: {result_id: string}; Returns: undefined};
      district_rank: {Args: {p_user: string}; Returns: number};
      edit_message: {Args: {p_id: number; p_body: string}; Returns: Database['public']['Tables']['messages']['Row']};
      invite_to_match: {Args: {p_post: string; p_friend: string}; Returns: undefined};
      is_admin: {Args: Record<PropertyKey, never>; Returns: boolean};
      leave_confirmed_match: {Args: {p_post: string}; Returns: undefined};
      manager_add_player: {Args: {p_post: string; p_user: string; p_side: string}; Returns: undefined};
      manager_hand_over: {Args: {p_post: string; p_user: string}; Returns: undefined};
      manager_remove_player: {Args: {p_post: string; p_user: string}; Returns: string};
      mark_announcement_seen: {Args: {p_id: string}; Returns: undefined};
      mark_match_not_played: {Args: {p_post: string; reason: string}; Returns: undefined};
      mark_season_seen: {Args: {p_season: number}; Returns: undefined};
      message_block_reason: {Args: {p_target: string}; Returns: string};
      my_block_relations: {Args: Record<PropertyKey, never>; Returns: {user_id: string; i_blocked: boolean}[]};
      my_invite_stats: {Args: Record<PropertyKey, never>; Returns: {code: string; joined: number; rewarded: number; can_redeem: boolean; referred: boolean}[]};
      my_pair_warning: {Args: {p_post: string}; Returns: {full_name: string; rakip: number; takim: number}[]};
      my_sportsmanship_ratings: {Args: {p_source: string; p_ref: string}; Returns: {rated_id: string; stars: number; tags: string[]}[]};
      next_announcement: {Args: Record<PropertyKey, never>; Returns: {id: string; title: string; body: string; image_url: string; action_label: string; action_route: string}[]};
      object_match_result: {Args: {result_id: string; reason: string}; Returns: undefined};
      object_no_show: {Args: {p_post: string; p_reason: string}; Returns: undefined};
      owner_update_post: {Args: {p_post: string; p_date: string; p_time: string; p_venue: string; p_court_booked: boolean; p_court_fee: string}; Returns: undefined};
      post_pair_limits: {Args: {p_post: string}; Returns: {a: string; b: string; rakip: number; takim: number}[]};
      rate_sportsmanship: {Args: {p_source: string; p_ref: string; p_rated: string; p_stars: number; p_tags?: string[]}; Returns: undefined};
      redeem_invite_code: {Args: {p_code: string}; Returns: string};
      report_no_show: {Args: {p_post: string; p_absent: string[]}; Returns: undefined};
      request_share_reward: {Args: {p_post: string; p_link?: string}; Returns: {used: number; limit: number}};
      respond_roster_change: {Args: {p_request: string; p_accept: boolean}; Returns: undefined};
      roster_request_info: {Args: {p_request: string}; Returns: {requester: string; format: string; match_date: string; match_time: string; venue: string; status: string}[]};
      settle_pushes: {Args: {p_sent?: number[]; p_tickets?: Json; p_gone?: string[]}; Returns: undefined};
      sportsmanship_summary: {Args: {p_user: string}; Returns: {ratings: number; average: number; top_tags: string[]}[]};
      submit_match_result: {Args: {p_post: string; p_winner: string; p_score: string}; Returns: string};
      touch_presence: {Args: Record<PropertyKey, never>; Returns: undefined};
      username_available: {Args: {p_username: string}; Returns: boolean};
    };
    Enums: Record<never, never>;
    CompositeTypes: Record<never, never>;
  };
}
