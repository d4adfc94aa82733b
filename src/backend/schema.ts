// Written by `npm run types` from the migrations. Don't edit.
export type Json = string | number | boolean | null | {[key: string]: Json | undefined} | Json[];

export interface Database {
  public: {
    Tables: {
      achievements: {
        Row: {created_at: string; detail: string; icon: string; id: string; kind: 'tournament' | 'manual'; points: number; title: string; tournament_id: string | null; user_id: string};
        Insert: {created_at?: string; detail?: string; icon?: string; id?: string; kind: 'tournament' | 'manual'; points?: number; title: string; tournament_id?: string | null; user_id: string};
        Update: {created_at?: string; detail?: string; icon?: string; id?: string; kind?: 'tournament' | 'manual'; points?: number; title?: string; tournament_id?: string | null; user_id?: string};
        Relationships: [{foreignKeyName: 'achievements_tournament_id_fkey'; columns: ["tournament_id"]; isOneToOne: false; referencedRelation: 'tournaments'; referencedColumns: ["id"]}, {foreignKeyName: 'achievements_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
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
      challenges: {
        Row: {challenged_id: string; challenger_id: string; chosen_at: string | null; court_booked: boolean; created_at: string; expires_at: string; id: string; message: string; slots: string[]; status: 'pending' | 'accepted' | 'declined' | 'cancelled'; venue: string};
        Insert: {challenged_id: string; challenger_id: string; chosen_at?: string | null; court_booked: boolean; created_at?: string; expires_at?: string; id?: string; message: string; slots: string[]; status?: 'pending' | 'accepted' | 'declined' | 'cancelled'; venue: string};
        Update: {challenged_id?: string; challenger_id?: string; chosen_at?: string | null; court_booked?: boolean; created_at?: string; expires_at?: string; id?: string; message?: string; slots?: string[]; status?: 'pending' | 'accepted' | 'declined' | 'cancelled'; venue?: string};
        Relationships: [{foreignKeyName: 'challenges_challenged_id_fkey'; columns: ["challenged_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'challenges_challenger_id_fkey'; columns: ["challenger_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      chat_group_members: {
        Row: {group_id: string; joined_at: string; read_id: number; user_id: string};
        Insert: {group_id: string; joined_at?: string; read_id?: number; user_id: string};
        Update: {group_id?: string; joined_at?: string; read_id?: number; user_id?: string};
        Relationships: [{foreignKeyName: 'chat_group_members_group_id_fkey'; columns: ["group_id"]; isOneToOne: false; referencedRelation: 'chat_groups'; referencedColumns: ["id"]}, {foreignKeyName: 'chat_group_members_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      chat_group_messages: {
        Row: {body: string; created_at: string; group_id: string; id: number; send_key: string | null; user_id: string};
        Insert: {body: string; created_at?: string; group_id: string; id?: number; send_key?: string | null; user_id: string};
        Update: {body?: string; created_at?: string; group_id?: string; id?: number; send_key?: string | null; user_id?: string};
        Relationships: [{foreignKeyName: 'chat_group_messages_group_id_fkey'; columns: ["group_id"]; isOneToOne: false; referencedRelation: 'chat_groups'; referencedColumns: ["id"]}, {foreignKeyName: 'chat_group_messages_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      chat_groups: {
        Row: {avatar_url: string | null; created_at: string; id: string; name: string; owner_id: string | null};
        Insert: {avatar_url?: string | null; created_at?: string; id?: string; name: string; owner_id?: string | null};
        Update: {avatar_url?: string | null; created_at?: string; id?: string; name?: string; owner_id?: string | null};
        Relationships: [{foreignKeyName: 'chat_groups_owner_id_fkey'; columns: ["owner_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      coach_applications: {
        Row: {admin_note: string | null; bio: string; certificate: string; city: string; created_at: string; district: string; experience_years: number; id: string; status: 'pending' | 'approved' | 'rejected' | 'withdrawn'; user_id: string};
        Insert: {admin_note?: string | null; bio: string; certificate?: string; city: string; created_at?: string; district?: string; experience_years: number; id?: string; status?: 'pending' | 'approved' | 'rejected' | 'withdrawn'; user_id: string};
        Update: {admin_note?: string | null; bio?: string; certificate?: string; city?: string; created_at?: string; district?: string; experience_years?: number; id?: string; status?: 'pending' | 'approved' | 'rejected' | 'withdrawn'; user_id?: string};
        Relationships: [{foreignKeyName: 'coach_applications_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      coach_listings: {
        Row: {active: boolean; city: string; coach_id: string; created_at: string; description: string; district: string; duration_min: number; id: string; lesson_type: 'ozel' | 'grup' | 'cocuk' | 'kondisyon'; levels: ('baslangic' | 'orta' | 'ileri')[]; price: number; title: string; venue: string};
        Insert: {active?: boolean; city: string; coach_id: string; created_at?: string; description?: string; district?: string; duration_min: number; id?: string; lesson_type: 'ozel' | 'grup' | 'cocuk' | 'kondisyon'; levels?: ('baslangic' | 'orta' | 'ileri')[]; price?: number; title: string; venue?: string};
        Update: {active?: boolean; city?: string; coach_id?: string; created_at?: string; description?: string; district?: string; duration_min?: number; id?: string; lesson_type?: 'ozel' | 'grup' | 'cocuk' | 'kondisyon'; levels?: ('baslangic' | 'orta' | 'ileri')[]; price?: number; title?: string; venue?: string};
        Relationships: [{foreignKeyName: 'coach_listings_coach_id_fkey'; columns: ["coach_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      comment_likes: {
        Row: {comment_id: string; user_id: string};
        Insert: {comment_id: string; user_id?: string};
        Update: {comment_id?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'comment_likes_comment_id_fkey'; columns: ["comment_id"]; isOneToOne: false; referencedRelation: 'feed_comments'; referencedColumns: ["id"]}, {foreignKeyName: 'comment_likes_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      courts: {
        Row: {address: string | null; city: string; court_count: number | null; created_at: string; district: string; id: string; indoor: 'indoor' | 'outdoor' | 'both' | null; lighting: boolean; maps_url: string | null; name: string; note: string | null; phone: string | null; price_note: string | null; status: 'pending' | 'approved' | 'rejected'; suggested_by: string | null; surface: 'hard' | 'clay' | 'grass' | 'carpet' | 'other' | null; website: string | null};
        Insert: {address?: string | null; city: string; court_count?: number | null; created_at?: string; district: string; id?: string; indoor?: 'indoor' | 'outdoor' | 'both' | null; lighting?: boolean; maps_url?: string | null; name: string; note?: string | null; phone?: string | null; price_note?: string | null; status?: 'pending' | 'approved' | 'rejected'; suggested_by?: string | null; surface?: 'hard' | 'clay' | 'grass' | 'carpet' | 'other' | null; website?: string | null};
        Update: {address?: string | null; city?: string; court_count?: number | null; created_at?: string; district?: string; id?: string; indoor?: 'indoor' | 'outdoor' | 'both' | null; lighting?: boolean; maps_url?: string | null; name?: string; note?: string | null; phone?: string | null; price_note?: string | null; status?: 'pending' | 'approved' | 'rejected'; suggested_by?: string | null; surface?: 'hard' | 'clay' | 'grass' | 'carpet' | 'other' | null; website?: string | null};
        Relationships: [{foreignKeyName: 'courts_suggested_by_fkey'; columns: ["suggested_by"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      feed_comments: {
        Row: {author_id: string; body: string; created_at: string; id: string; pinned: boolean; post_id: string; send_key: string | null};
        Insert: {author_id?: string; body: string; created_at?: string; id?: string; pinned?: boolean; post_id: string; send_key?: string | null};
        Update: {author_id?: string; body?: string; created_at?: string; id?: string; pinned?: boolean; post_id?: string; send_key?: string | null};
        Relationships: [{foreignKeyName: 'feed_comments_author_id_fkey'; columns: ["author_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'feed_comments_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'feed_posts'; referencedColumns: ["id"]}];
      };
      feed_likes: {
        Row: {created_at: string; post_id: string; user_id: string};
        Insert: {created_at?: string; post_id: string; user_id?: string};
        Update: {created_at?: string; post_id?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'feed_likes_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'feed_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'feed_likes_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      feed_posts: {
        Row: {author_id: string; body: string | null; created_at: string; edited_at: string | null; hidden: boolean; id: string; image_url: string | null; match_post_id: string | null; result_id: string | null; send_key: string | null; tagged_ids: string[] | null};
        Insert: {author_id: string; body?: string | null; created_at?: string; edited_at?: string | null; hidden?: boolean; id?: string; image_url?: string | null; match_post_id?: string | null; result_id?: string | null; send_key?: string | null; tagged_ids?: string[] | null};
        Update: {author_id?: string; body?: string | null; created_at?: string; edited_at?: string | null; hidden?: boolean; id?: string; image_url?: string | null; match_post_id?: string | null; result_id?: string | null; send_key?: string | null; tagged_ids?: string[] | null};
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
      market_listings: {
        Row: {category: 'raket' | 'top' | 'ayakkabi' | 'canta' | 'giyim' | 'diger'; city: string | null; condition: 'yeni' | 'az' | 'kullanilmis'; created_at: string; description: string | null; district: string | null; id: string; image_url: string | null; price: number; seller_id: string; status: 'active' | 'sold'; title: string};
        Insert: {category: 'raket' | 'top' | 'ayakkabi' | 'canta' | 'giyim' | 'diger'; city?: string | null; condition: 'yeni' | 'az' | 'kullanilmis'; created_at?: string; description?: string | null; district?: string | null; id?: string; image_url?: string | null; price: number; seller_id?: string; status?: 'active' | 'sold'; title: string};
        Update: {category?: 'raket' | 'top' | 'ayakkabi' | 'canta' | 'giyim' | 'diger'; city?: string | null; condition?: 'yeni' | 'az' | 'kullanilmis'; created_at?: string; description?: string | null; district?: string | null; id?: string; image_url?: string | null; price?: number; seller_id?: string; status?: 'active' | 'sold'; title?: string};
        Relationships: [{foreignKeyName: 'market_listings_seller_id_fkey'; columns: ["seller_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_chat: {
        Row: {body: string; created_at: string; id: number; post_id: string; send_key: string | null; user_id: string};
        Insert: {body: string; created_at?: string; id?: number; post_id: string; send_key?: string | null; user_id: string};
        Update: {body?: string; created_at?: string; id?: number; post_id?: string; send_key?: string | null; user_id?: string};
        Relationships: [{foreignKeyName: 'match_chat_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'match_chat_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_chat_pins: {
        Row: {post_id: string; set_by: string | null; title: string; url: string};
        Insert: {post_id: string; set_by?: string | null; title: string; url: string};
        Update: {post_id?: string; set_by?: string | null; title?: string; url?: string};
        Relationships: [{foreignKeyName: 'match_chat_pins_post_id_fkey'; columns: ["post_id"]; isOneToOne: true; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'match_chat_pins_set_by_fkey'; columns: ["set_by"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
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
      match_poll_comments: {
        Row: {body: string; created_at: string; id: number; poll_id: string; user_id: string};
        Insert: {body: string; created_at?: string; id?: number; poll_id: string; user_id: string};
        Update: {body?: string; created_at?: string; id?: number; poll_id?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'match_poll_comments_poll_id_fkey'; columns: ["poll_id"]; isOneToOne: false; referencedRelation: 'match_polls'; referencedColumns: ["id"]}, {foreignKeyName: 'match_poll_comments_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_poll_declines: {
        Row: {created_at: string; poll_id: string; reason: string; user_id: string};
        Insert: {created_at?: string; poll_id: string; reason: string; user_id: string};
        Update: {created_at?: string; poll_id?: string; reason?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'match_poll_declines_poll_id_fkey'; columns: ["poll_id"]; isOneToOne: false; referencedRelation: 'match_polls'; referencedColumns: ["id"]}, {foreignKeyName: 'match_poll_declines_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_poll_likes: {
        Row: {poll_id: string; user_id: string};
        Insert: {poll_id: string; user_id: string};
        Update: {poll_id?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'match_poll_likes_poll_id_fkey'; columns: ["poll_id"]; isOneToOne: false; referencedRelation: 'match_polls'; referencedColumns: ["id"]}, {foreignKeyName: 'match_poll_likes_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_poll_votes: {
        Row: {created_at: string; poll_id: string; slot: string; user_id: string};
        Insert: {created_at?: string; poll_id: string; slot: string; user_id: string};
        Update: {created_at?: string; poll_id?: string; slot?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'match_poll_votes_poll_id_fkey'; columns: ["poll_id"]; isOneToOne: false; referencedRelation: 'match_polls'; referencedColumns: ["id"]}, {foreignKeyName: 'match_poll_votes_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_polls: {
        Row: {city: string; closes_at: string; created_at: string; district: string; format: 'Tekler' | 'Çiftler'; id: string; note: string | null; owner_id: string; poll_date: string; slots: string[]; venue: string | null};
        Insert: {city: string; closes_at: string; created_at?: string; district: string; format: 'Tekler' | 'Çiftler'; id?: string; note?: string | null; owner_id: string; poll_date: string; slots: string[]; venue?: string | null};
        Update: {city?: string; closes_at?: string; created_at?: string; district?: string; format?: 'Tekler' | 'Çiftler'; id?: string; note?: string | null; owner_id?: string; poll_date?: string; slots?: string[]; venue?: string | null};
        Relationships: [{foreignKeyName: 'match_polls_owner_id_fkey'; columns: ["owner_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_posts: {
        Row: {active_days: number; challenge_id: string | null; city: string; confirm_at: string | null; confirm_hours: number | null; court_booked: boolean; court_fee: 'split' | 'host'; created_at: string; district: string; expires_at: string; format: 'Tekler' | 'Çiftler' | 'Karma çiftler'; friendly: boolean; host_id: string | null; id: string; match_date: string; match_time: string; not_played_reason: string | null; owner_id: string; pick_mode: 'first' | 'manual'; poll_id: string | null; random_pick: boolean; roster_confirmed_at: string | null; score_until: string; selected_ids: string[] | null; send_key: string | null; status: 'open' | 'cancelled' | 'completed' | 'not_played'; venue: string; walkover_side: 'A' | 'B' | null};
        Insert: {active_days?: number; challenge_id?: string | null; city?: string; confirm_at?: string | null; confirm_hours?: number | null; court_booked?: boolean; court_fee?: 'split' | 'host'; created_at?: string; district?: string; expires_at: string; format: 'Tekler' | 'Çiftler' | 'Karma çiftler'; friendly?: boolean; host_id?: string | null; id?: string; match_date: string; match_time: string; not_played_reason?: string | null; owner_id: string; pick_mode?: 'first' | 'manual'; poll_id?: string | null; random_pick?: boolean; roster_confirmed_at?: string | null; score_until?: string; selected_ids?: string[] | null; send_key?: string | null; status?: 'open' | 'cancelled' | 'completed' | 'not_played'; venue: string; walkover_side?: 'A' | 'B' | null};
        Update: {active_days?: number; challenge_id?: string | null; city?: string; confirm_at?: string | null; confirm_hours?: number | null; court_booked?: boolean; court_fee?: 'split' | 'host'; created_at?: string; district?: string; expires_at?: string; format?: 'Tekler' | 'Çiftler' | 'Karma çiftler'; friendly?: boolean; host_id?: string | null; id?: string; match_date?: string; match_time?: string; not_played_reason?: string | null; owner_id?: string; pick_mode?: 'first' | 'manual'; poll_id?: string | null; random_pick?: boolean; roster_confirmed_at?: string | null; score_until?: string; selected_ids?: string[] | null; send_key?: string | null; status?: 'open' | 'cancelled' | 'completed' | 'not_played'; venue?: string; walkover_side?: 'A' | 'B' | null};
        Relationships: [{foreignKeyName: 'match_posts_host_id_fkey'; columns: ["host_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'match_posts_owner_id_fkey'; columns: ["owner_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'match_posts_poll_id_fkey'; columns: ["poll_id"]; isOneToOne: false; referencedRelation: 'match_polls'; referencedColumns: ["id"]}];
      };
      match_predictions: {
        Row: {post_id: string; side: 'A' | 'B'; user_id: string};
        Insert: {post_id: string; side: 'A' | 'B'; user_id?: string};
        Update: {post_id?: string; side?: 'A' | 'B'; user_id?: string};
        Relationships: [{foreignKeyName: 'match_predictions_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'match_predictions_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_results: {
        Row: {agreed_ids: string[]; awaiting_ids: string[] | null; changes: Json | null; confirmed_at: string | null; created_at: string; dispute_reason: string | null; each_answers: boolean; format: 'Tekler' | 'Çiftler'; id: string; opponent2_id: string | null; opponent_change: number | null; opponent_id: string; partner_id: string | null; played_at: string; post_id: string | null; reporter_change: number | null; reporter_id: string; score: string | null; status: 'pending' | 'confirmed' | 'disputed' | 'void'; unranked_ids: string[] | null; winner_id: string | null};
        Insert: {agreed_ids?: string[]; awaiting_ids?: string[] | null; changes?: Json | null; confirmed_at?: string | null; created_at?: string; dispute_reason?: string | null; each_answers?: boolean; format: 'Tekler' | 'Çiftler'; id?: string; opponent2_id?: string | null; opponent_change?: number | null; opponent_id: string; partner_id?: string | null; played_at: string; post_id?: string | null; reporter_change?: number | null; reporter_id: string; score?: string | null; status?: 'pending' | 'confirmed' | 'disputed' | 'void'; unranked_ids?: string[] | null; winner_id?: string | null};
        Update: {agreed_ids?: string[]; awaiting_ids?: string[] | null; changes?: Json | null; confirmed_at?: string | null; created_at?: string; dispute_reason?: string | null; each_answers?: boolean; format?: 'Tekler' | 'Çiftler'; id?: string; opponent2_id?: string | null; opponent_change?: number | null; opponent_id?: string; partner_id?: string | null; played_at?: string; post_id?: string | null; reporter_change?: number | null; reporter_id?: string; score?: string | null; status?: 'pending' | 'confirmed' | 'disputed' | 'void'; unranked_ids?: string[] | null; winner_id?: string | null};
        Relationships: [{foreignKeyName: 'match_results_opponent2_id_fkey'; columns: ["opponent2_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'match_results_opponent_id_fkey'; columns: ["opponent_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'match_results_partner_id_fkey'; columns: ["partner_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'match_results_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'match_results_reporter_id_fkey'; columns: ["reporter_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      match_votes: {
        Row: {created_at: string; post_id: string; side: 'A' | 'B' | null; vote: 'join' | 'pass'; voter_id: string};
        Insert: {created_at?: string; post_id: string; side?: 'A' | 'B' | null; vote: 'join' | 'pass'; voter_id: string};
        Update: {created_at?: string; post_id?: string; side?: 'A' | 'B' | null; vote?: 'join' | 'pass'; voter_id?: string};
        Relationships: [{foreignKeyName: 'match_votes_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'match_votes_voter_id_fkey'; columns: ["voter_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      messages: {
        Row: {body: string; created_at: string; edited_at: string | null; id: number; read_at: string | null; recipient_id: string; send_key: string | null; sender_id: string};
        Insert: {body: string; created_at?: string; edited_at?: string | null; id?: number; read_at?: string | null; recipient_id: string; send_key?: string | null; sender_id?: string};
        Update: {body?: string; created_at?: string; edited_at?: string | null; id?: number; read_at?: string | null; recipient_id?: string; send_key?: string | null; sender_id?: string};
        Relationships: [{foreignKeyName: 'messages_recipient_id_fkey'; columns: ["recipient_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'messages_sender_id_fkey'; columns: ["sender_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      news_items: {
        Row: {action_label: string | null; action_route: string | null; body: string; category: string; color: string; created_at: string; ends_at: string | null; id: string; image_url: string | null; published: boolean; sort: number; title: string};
        Insert: {action_label?: string | null; action_route?: string | null; body?: string; category?: string; color?: string; created_at?: string; ends_at?: string | null; id?: string; image_url?: string | null; published?: boolean; sort?: number; title: string};
        Update: {action_label?: string | null; action_route?: string | null; body?: string; category?: string; color?: string; created_at?: string; ends_at?: string | null; id?: string; image_url?: string | null; published?: boolean; sort?: number; title?: string};
        Relationships: [];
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
        Row: {age: number | null; avatar_url: string | null; banned_until: string | null; birth_year: number | null; city: string | null; created_at: string; district: string | null; dm_policy: 'everyone' | 'following' | 'friends' | 'nobody'; full_name: string | null; gender: 'K' | 'E' | null; id: string; instagram: string | null; is_coach: boolean; joined: boolean; level: 'baslangic' | 'orta' | 'ileri' | 'turnuva' | null; level_test_at: string | null; play_format: 'tekler' | 'ciftler' | 'ikisi' | null; play_times: ('hafta_ici_sabah' | 'hafta_ici_aksam' | 'hafta_sonu')[]; points: number; push_muted: string[]; rated_matches: number; username: string | null; weekly_digest: boolean; whatsapp: string | null; wins: number};
        Insert: {age?: number | null; avatar_url?: string | null; banned_until?: string | null; birth_year?: number | null; city?: string | null; created_at?: string; district?: string | null; dm_policy?: 'everyone' | 'following' | 'friends' | 'nobody'; full_name?: string | null; gender?: 'K' | 'E' | null; id: string; instagram?: string | null; is_coach?: boolean; joined?: boolean; level?: 'baslangic' | 'orta' | 'ileri' | 'turnuva' | null; level_test_at?: string | null; play_format?: 'tekler' | 'ciftler' | 'ikisi' | null; play_times?: ('hafta_ici_sabah' | 'hafta_ici_aksam' | 'hafta_sonu')[]; points?: number; push_muted?: string[]; rated_matches?: number; username?: string | null; weekly_digest?: boolean; whatsapp?: string | null; wins?: number};
        Update: {age?: number | null; avatar_url?: string | null; banned_until?: string | null; birth_year?: number | null; city?: string | null; created_at?: string; district?: string | null; dm_policy?: 'everyone' | 'following' | 'friends' | 'nobody'; full_name?: string | null; gender?: 'K' | 'E' | null; id?: string; instagram?: string | null; is_coach?: boolean; joined?: boolean; level?: 'baslangic' | 'orta' | 'ileri' | 'turnuva' | null; level_test_at?: string | null; play_format?: 'tekler' | 'ciftler' | 'ikisi' | null; play_times?: ('hafta_ici_sabah' | 'hafta_ici_aksam' | 'hafta_sonu')[]; points?: number; push_muted?: string[]; rated_matches?: number; username?: string | null; weekly_digest?: boolean; whatsapp?: string | null; wins?: number};
        Relationships: [];
      };
      push_tokens: {
        Row: {platform: 'android' | 'ios'; token: string; updated_at: string; user_id: string};
        Insert: {platform?: 'android' | 'ios'; token: string; updated_at?: string; user_id?: string};
        Update: {platform?: 'android' | 'ios'; token?: string; updated_at?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'push_tokens_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      rating_history: {
        Row: {created_at: string; id: number; match_id: string; points_after: number; points_before: number; user_id: string};
        Insert: {created_at?: string; id?: number; match_id: string; points_after: number; points_before: number; user_id: string};
        Update: {created_at?: string; id?: number; match_id?: string; points_after?: number; points_before?: number; user_id?: string};
        Relationships: [{foreignKeyName: 'rating_history_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      reports: {
        Row: {comment_id: string | null; created_at: string; details: string | null; id: string; listing_id: string | null; message_id: number | null; post_id: string | null; reason: 'harassment' | 'spam' | 'inappropriate' | 'cheating' | 'other'; reported_user_id: string | null; reporter_id: string | null; status: 'open' | 'reviewed'};
        Insert: {comment_id?: string | null; created_at?: string; details?: string | null; id?: string; listing_id?: string | null; message_id?: number | null; post_id?: string | null; reason: 'harassment' | 'spam' | 'inappropriate' | 'cheating' | 'other'; reported_user_id?: string | null; reporter_id?: string | null; status?: 'open' | 'reviewed'};
        Update: {comment_id?: string | null; created_at?: string; details?: string | null; id?: string; listing_id?: string | null; message_id?: number | null; post_id?: string | null; reason?: 'harassment' | 'spam' | 'inappropriate' | 'cheating' | 'other'; reported_user_id?: string | null; reporter_id?: string | null; status?: 'open' | 'reviewed'};
        Relationships: [{foreignKeyName: 'reports_comment_id_fkey'; columns: ["comment_id"]; isOneToOne: false; referencedRelation: 'feed_comments'; referencedColumns: ["id"]}, {foreignKeyName: 'reports_listing_id_fkey'; columns: ["listing_id"]; isOneToOne: false; referencedRelation: 'market_listings'; referencedColumns: ["id"]}, {foreignKeyName: 'reports_message_id_fkey'; columns: ["message_id"]; isOneToOne: false; referencedRelation: 'messages'; referencedColumns: ["id"]}, {foreignKeyName: 'reports_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'feed_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'reports_reported_user_id_fkey'; columns: ["reported_user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'reports_reporter_id_fkey'; columns: ["reporter_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      season_results: {
        Row: {announced: boolean; city: string | null; corrected: boolean; district: string | null; players_tr: number; points: number; rank_city: number | null; rank_district: number | null; rank_tr: number; season: number; season_matches: number; season_wins: number; seen_at: string | null; user_id: string; wins: number};
        Insert: {announced?: boolean; city?: string | null; corrected?: boolean; district?: string | null; players_tr: number; points: number; rank_city?: number | null; rank_district?: number | null; rank_tr: number; season: number; season_matches: number; season_wins: number; seen_at?: string | null; user_id: string; wins: number};
        Update: {announced?: boolean; city?: string | null; corrected?: boolean; district?: string | null; players_tr?: number; points?: number; rank_city?: number | null; rank_district?: number | null; rank_tr?: number; season?: number; season_matches?: number; season_wins?: number; seen_at?: string | null; user_id?: string; wins?: number};
        Relationships: [{foreignKeyName: 'season_results_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      share_rewards: {
        Row: {created_at: string; decided_at: string | null; id: string; link: string | null; points: number; post_id: string | null; status: 'pending' | 'approved' | 'rejected'; user_id: string};
        Insert: {created_at?: string; decided_at?: string | null; id?: string; link?: string | null; points?: number; post_id?: string | null; status?: 'pending' | 'approved' | 'rejected'; user_id: string};
        Update: {created_at?: string; decided_at?: string | null; id?: string; link?: string | null; points?: number; post_id?: string | null; status?: 'pending' | 'approved' | 'rejected'; user_id?: string};
        Relationships: [{foreignKeyName: 'share_rewards_post_id_fkey'; columns: ["post_id"]; isOneToOne: false; referencedRelation: 'match_posts'; referencedColumns: ["id"]}, {foreignKeyName: 'share_rewards_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      shop_products: {
        Row: {active: boolean; buy_url: string; created_at: string; description: string | null; id: string; image_url: string | null; price_label: string | null; sort_order: number; title: string};
        Insert: {active?: boolean; buy_url: string; created_at?: string; description?: string | null; id?: string; image_url?: string | null; price_label?: string | null; sort_order?: number; title: string};
        Update: {active?: boolean; buy_url?: string; created_at?: string; description?: string | null; id?: string; image_url?: string | null; price_label?: string | null; sort_order?: number; title?: string};
        Relationships: [];
      };
      stories: {
        Row: {author_id: string; caption: string | null; created_at: string; expires_at: string; id: string; image_url: string};
        Insert: {author_id: string; caption?: string | null; created_at?: string; expires_at?: string; id?: string; image_url: string};
        Update: {author_id?: string; caption?: string | null; created_at?: string; expires_at?: string; id?: string; image_url?: string};
        Relationships: [{foreignKeyName: 'stories_author_id_fkey'; columns: ["author_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      story_views: {
        Row: {liked: boolean | null; story_id: string; viewed_at: string; viewer_id: string};
        Insert: {liked?: boolean | null; story_id: string; viewed_at?: string; viewer_id: string};
        Update: {liked?: boolean | null; story_id?: string; viewed_at?: string; viewer_id?: string};
        Relationships: [{foreignKeyName: 'story_views_story_id_fkey'; columns: ["story_id"]; isOneToOne: false; referencedRelation: 'stories'; referencedColumns: ["id"]}, {foreignKeyName: 'story_views_viewer_id_fkey'; columns: ["viewer_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      support_chat: {
        Row: {body: string; created_at: string; from_admin: boolean; id: number; read_at: string | null; send_key: string | null; user_id: string};
        Insert: {body: string; created_at?: string; from_admin?: boolean; id?: number; read_at?: string | null; send_key?: string | null; user_id: string};
        Update: {body?: string; created_at?: string; from_admin?: boolean; id?: number; read_at?: string | null; send_key?: string | null; user_id?: string};
        Relationships: [{foreignKeyName: 'support_chat_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      support_messages: {
        Row: {body: string; category: 'hata' | 'oneri' | 'hesap' | 'diger'; created_at: string; device: string | null; id: number; status: 'open' | 'closed'; user_id: string | null};
        Insert: {body: string; category: 'hata' | 'oneri' | 'hesap' | 'diger'; created_at?: string; device?: string | null; id?: number; status?: 'open' | 'closed'; user_id?: string | null};
        Update: {body?: string; category?: 'hata' | 'oneri' | 'hesap' | 'diger'; created_at?: string; device?: string | null; id?: number; status?: 'open' | 'closed'; user_id?: string | null};
        Relationships: [{foreignKeyName: 'support_messages_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      tournament_entries: {
        Row: {created_at: string; group_no: number | null; id: string; left_by: string | null; paid_at: string | null; partner_id: string | null; partner_since: string | null; player_id: string | null; rating: number | null; seed: number | null; slot: number | null; status: 'confirmed' | 'pending_payment' | 'waitlist' | 'withdrawn'; tournament_id: string};
        Insert: {created_at?: string; group_no?: number | null; id?: string; left_by?: string | null; paid_at?: string | null; partner_id?: string | null; partner_since?: string | null; player_id?: string | null; rating?: number | null; seed?: number | null; slot?: number | null; status: 'confirmed' | 'pending_payment' | 'waitlist' | 'withdrawn'; tournament_id: string};
        Update: {created_at?: string; group_no?: number | null; id?: string; left_by?: string | null; paid_at?: string | null; partner_id?: string | null; partner_since?: string | null; player_id?: string | null; rating?: number | null; seed?: number | null; slot?: number | null; status?: 'confirmed' | 'pending_payment' | 'waitlist' | 'withdrawn'; tournament_id?: string};
        Relationships: [{foreignKeyName: 'tournament_entries_partner_id_fkey'; columns: ["partner_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'tournament_entries_player_id_fkey'; columns: ["player_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'tournament_entries_tournament_id_fkey'; columns: ["tournament_id"]; isOneToOne: false; referencedRelation: 'tournaments'; referencedColumns: ["id"]}];
      };
      tournament_matches: {
        Row: {by_operator: boolean; changes: Json | null; deadline: string | null; dispute_reason: string | null; disputed_by: string | null; entry_a: string | null; entry_b: string | null; game_diff: number; group_no: number | null; id: string; played_at: string | null; round: number; scheduled_at: string | null; score: string | null; set_diff: number; slot: number; stage: 'group' | 'ko'; status: 'pending' | 'played' | 'walkover' | 'bye' | 'disputed' | 'void'; submitted_by: string | null; tournament_id: string; venue: string | null; winner_entry: string | null};
        Insert: {by_operator?: boolean; changes?: Json | null; deadline?: string | null; dispute_reason?: string | null; disputed_by?: string | null; entry_a?: string | null; entry_b?: string | null; game_diff?: number; group_no?: number | null; id?: string; played_at?: string | null; round: number; scheduled_at?: string | null; score?: string | null; set_diff?: number; slot: number; stage: 'group' | 'ko'; status?: 'pending' | 'played' | 'walkover' | 'bye' | 'disputed' | 'void'; submitted_by?: string | null; tournament_id: string; venue?: string | null; winner_entry?: string | null};
        Update: {by_operator?: boolean; changes?: Json | null; deadline?: string | null; dispute_reason?: string | null; disputed_by?: string | null; entry_a?: string | null; entry_b?: string | null; game_diff?: number; group_no?: number | null; id?: string; played_at?: string | null; round?: number; scheduled_at?: string | null; score?: string | null; set_diff?: number; slot?: number; stage?: 'group' | 'ko'; status?: 'pending' | 'played' | 'walkover' | 'bye' | 'disputed' | 'void'; submitted_by?: string | null; tournament_id?: string; venue?: string | null; winner_entry?: string | null};
        Relationships: [{foreignKeyName: 'tournament_matches_disputed_by_fkey'; columns: ["disputed_by"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'tournament_matches_entry_a_fkey'; columns: ["entry_a"]; isOneToOne: false; referencedRelation: 'tournament_entries'; referencedColumns: ["id"]}, {foreignKeyName: 'tournament_matches_entry_b_fkey'; columns: ["entry_b"]; isOneToOne: false; referencedRelation: 'tournament_entries'; referencedColumns: ["id"]}, {foreignKeyName: 'tournament_matches_submitted_by_fkey'; columns: ["submitted_by"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'tournament_matches_tournament_id_fkey'; columns: ["tournament_id"]; isOneToOne: false; referencedRelation: 'tournaments'; referencedColumns: ["id"]}];
      };
      tournament_requests: {
        Row: {admin_note: string | null; capacity: number; city: string; created_at: string; district: string; fee: number; format: 'any' | 'knockout' | 'groups' | 'league'; id: string; kind: 'Tekler' | 'Çiftler'; note: string; prize: string; start_date: string; status: 'pending' | 'approved' | 'rejected' | 'withdrawn'; title: string; user_id: string; venue: string};
        Insert: {admin_note?: string | null; capacity: number; city: string; created_at?: string; district: string; fee: number; format: 'any' | 'knockout' | 'groups' | 'league'; id?: string; kind: 'Tekler' | 'Çiftler'; note: string; prize: string; start_date: string; status?: 'pending' | 'approved' | 'rejected' | 'withdrawn'; title: string; user_id: string; venue: string};
        Update: {admin_note?: string | null; capacity?: number; city?: string; created_at?: string; district?: string; fee?: number; format?: 'any' | 'knockout' | 'groups' | 'league'; id?: string; kind?: 'Tekler' | 'Çiftler'; note?: string; prize?: string; start_date?: string; status?: 'pending' | 'approved' | 'rejected' | 'withdrawn'; title?: string; user_id?: string; venue?: string};
        Relationships: [{foreignKeyName: 'tournament_requests_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      tournaments: {
        Row: {bracket_size: number | null; capacity: number; champion_entry: string | null; city: string | null; created_at: string; created_by: string | null; description: string | null; district: string | null; draw_at: string | null; draw_reveal: Json | null; draw_started_at: string | null; draw_step: number; fee: number; fee_note: string | null; format: 'knockout' | 'groups' | 'league'; gender: 'K' | 'E' | null; groups_closed_at: string | null; id: string; image_url: string | null; kind: 'Tekler' | 'Çiftler'; max_age: number | null; max_points: number | null; min_age: number | null; min_points: number | null; owner_id: string | null; prize: string | null; reg_deadline: string; round_days: number; status: 'registration' | 'live' | 'finished' | 'cancelled'; title: string; venue: string | null};
        Insert: {bracket_size?: number | null; capacity: number; champion_entry?: string | null; city?: string | null; created_at?: string; created_by?: string | null; description?: string | null; district?: string | null; draw_at?: string | null; draw_reveal?: Json | null; draw_started_at?: string | null; draw_step?: number; fee?: number; fee_note?: string | null; format: 'knockout' | 'groups' | 'league'; gender?: 'K' | 'E' | null; groups_closed_at?: string | null; id?: string; image_url?: string | null; kind: 'Tekler' | 'Çiftler'; max_age?: number | null; max_points?: number | null; min_age?: number | null; min_points?: number | null; owner_id?: string | null; prize?: string | null; reg_deadline: string; round_days?: number; status?: 'registration' | 'live' | 'finished' | 'cancelled'; title: string; venue?: string | null};
        Update: {bracket_size?: number | null; capacity?: number; champion_entry?: string | null; city?: string | null; created_at?: string; created_by?: string | null; description?: string | null; district?: string | null; draw_at?: string | null; draw_reveal?: Json | null; draw_started_at?: string | null; draw_step?: number; fee?: number; fee_note?: string | null; format?: 'knockout' | 'groups' | 'league'; gender?: 'K' | 'E' | null; groups_closed_at?: string | null; id?: string; image_url?: string | null; kind?: 'Tekler' | 'Çiftler'; max_age?: number | null; max_points?: number | null; min_age?: number | null; min_points?: number | null; owner_id?: string | null; prize?: string | null; reg_deadline?: string; round_days?: number; status?: 'registration' | 'live' | 'finished' | 'cancelled'; title?: string; venue?: string | null};
        Relationships: [{foreignKeyName: 'tournaments_created_by_fkey'; columns: ["created_by"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}, {foreignKeyName: 'tournaments_owner_id_fkey'; columns: ["owner_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      training_joins: {
        Row: {created_at: string; training_id: string; user_id: string};
        Insert: {created_at?: string; training_id: string; user_id: string};
        Update: {created_at?: string; training_id?: string; user_id?: string};
        Relationships: [{foreignKeyName: 'training_joins_training_id_fkey'; columns: ["training_id"]; isOneToOne: false; referencedRelation: 'trainings'; referencedColumns: ["id"]}, {foreignKeyName: 'training_joins_user_id_fkey'; columns: ["user_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
      };
      trainings: {
        Row: {capacity: number; city: string; court_booked: boolean; created_at: string; description: string | null; district: string; duration_min: number; fee: number; id: string; kind: 'ralli' | 'servis' | 'mac_provasi' | 'kondisyon' | 'ders'; max_points: number | null; min_points: number | null; owner_id: string; starts_at: string; status: 'open' | 'cancelled'; venue: string};
        Insert: {capacity: number; city: string; court_booked?: boolean; created_at?: string; description?: string | null; district: string; duration_min: number; fee?: number; id?: string; kind: 'ralli' | 'servis' | 'mac_provasi' | 'kondisyon' | 'ders'; max_points?: number | null; min_points?: number | null; owner_id: string; starts_at: string; status?: 'open' | 'cancelled'; venue: string};
        Update: {capacity?: number; city?: string; court_booked?: boolean; created_at?: string; description?: string | null; district?: string; duration_min?: number; fee?: number; id?: string; kind?: 'ralli' | 'servis' | 'mac_provasi' | 'kondisyon' | 'ders'; max_points?: number | null; min_points?: number | null; owner_id?: string; starts_at?: string; status?: 'open' | 'cancelled'; venue?: string};
        Relationships: [{foreignKeyName: 'trainings_owner_id_fkey'; columns: ["owner_id"]; isOneToOne: false; referencedRelation: 'profiles'; referencedColumns: ["id"]}];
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
      add_group_members: {Args: {p_group: string; p_members: string[]}; Returns: undefined};
      add_poll_comment: {Args: {p_poll: string; p_body: string}; Returns: number};
      admin_add_achievement: {Args: {p_user: string; p_title: string; p_detail?: string; p_icon?: string}; Returns: undefined};
      admin_add_match: {Args: {p: Json}; Returns: undefined};
      admin_add_tournament_entry: {Args: {p_tournament: string; p_player: string; p_partner?: string}; Returns: undefined};
      admin_add_tournament_match_result: {Args: {p_tournament: string; p_entry_a: string; p_entry_b: string; p_winner: string; p_score: string; p_played_at?: string}; Returns: undefined};
      admin_ban: {Args: {p_user: string; days?: number; reason?: string}; Returns: undefined};
      admin_cancel_post: {Args: {p_post: string; reason?: string}; Returns: undefined};
      admin_cancel_tournament: {Args: {p_tournament: string; p_reason?: string}; Returns: undefined};
      admin_clear_penalties: {Args: {p_user: string}; Returns: undefined};
      admin_close_groups: {Args: {p_tournament: string}; Returns: undefined};
      admin_create_post: {Args: {p_owner: string; p_format: string; p_city: string; p_district: string; p_venue: string; p_date: string; p_time: string; p_court_booked: boolean; p_court_fee: string}; Returns: undefined};
      admin_decide_coach_application: {Args: {p_id: string; p_decision: string; p_note?: string}; Returns: undefined};
      admin_decide_no_show: {Args: {p_report: string; p_uphold: boolean}; Returns: undefined};
      admin_decide_result: {Args: {result_id: string; decision: string; new_score?: string}; Returns: undefined};
      admin_decide_share_reward: {Args: {p_id: string; p_approve: boolean}; Returns: undefined};
      admin_decide_tournament_request: {Args: {p_id: string; p_decision: string; p_note?: string}; Returns: undefined};
      admin_delete_court: {Args: {p_id: string}; Returns: undefined};
      admin_member_info: {Args: {p_user: string}; Returns: {email: string; is_admin: boolean; banned_until: string; ban_reason: string; penalties: number; joined_at: string; last_sign_in_at: string}};
      admin_penalize: {Args: {p_user: string; reason: string}; Returns: undefined};
      admin_remove_achievement: {Args: {p_id: string}; Returns: undefined};
      admin_replace_player: {Args: {p_post: string; p_old: string; p_new: string}; Returns: undefined};
      admin_revise_result: {Args: {result_id: string; decision: string; new_score?: string}; Returns: undefined};
      admin_roster_add: {Args: {p_post: string; p_user: string; p_side: string}; Returns: undefined};
      admin_roster_remove: {Args: {p_post: string; p_user: string}; Returns: undefined};
      admin_save_court: {Args: {p: Json; p_id?: string; p_status?: string}; Returns: undefined};
      admin_save_tournament: {Args: {p: Json; p_id?: string}; Returns: Database['public']['Tables']['tournaments']['Row']};
      admin_send_support: {Args: {p_user: string; body: string}; Returns: undefined};
      admin_set_admin: {Args: {p_user: string; make_admin: boolean}; Returns: undefined};
      admin_set_coach: {Args: {p_user: string; p_coach: boolean}; Returns: undefined};
      admin_set_points: {Args: {p_user: string; p_points: number; p_reason: string}; Returns: undefined};
      admin_set_tournament_owner: {Args: {p_id: string; p_owner: string}; Returns: undefined};
      admin_start_draw: {Args: {p_tournament: string}; Returns: undefined};
      admin_stats: {Args: Record<PropertyKey, never>; Returns: Json};
      admin_suspicious_pairs: {Args: {p_days?: number}; Returns: {player_a: string; player_b: string; name_a: string; name_b: string; a_wins: number; b_wins: number; matches: number; newest_account: string}[]};
      admin_tournament_entry: {Args: {p_entry: string; p_action: string}; Returns: undefined};
      admin_tournament_result: {Args: {p_match: string; p_action: string; p_score?: string}; Returns: undefined};
      admin_unban: {Args: {p_user: string}; Returns: undefined};
      admin_update_post: {Args: {p_post: string; p_date: string; p_time: string; p_venue: string; p_court_booked: boolean; p_court_fee: string}; Returns: undefined};
      admin_update_tournament_info: {Args: {p_id: string; p: Json}; Returns: undefined};
      apply_coach: {Args: {p: Json}; Returns: undefined};
      board_listings: {Args: Record<PropertyKey, never>; Returns: Database['public']['Tables']['match_posts']['Row'][]; SetofOptions: {from: '*'; to: 'match_posts'; isOneToOne: false; isSetofReturn: true}};
      board_tournament_matches: {Args: Record<PropertyKey, never>; Returns: Database['public']['Tables']['tournament_matches']['Row'][]; SetofOptions: {from: '*'; to: 'tournament_matches'; isOneToOne: false; isSetofReturn: true}};
      cancel_challenge: {Args: {p_id: string}; Returns: undefined};
      cancel_training: {Args: {p_id: string}; Returns: undefined};
      challenge_problem: {Args: {p_from: string; p_to: string}; Returns: string};
      claim_push_tickets: {Args: Record<PropertyKey, never>; Returns: {ticket: string; token: string}[]};
      claim_pushes: {Args: {p_now?: string}; Returns: {notification_ids: number[]; tokens: string[]; title: string; body: string; link: string}[]};
      close_coach_listing: {Args: {p_id: string}; Returns: undefined};
      confirm_lineup: {Args: {p_post: string; p_team_a: string[]; p_team_b: string[]; p_random?: boolean; p_owner_plays?: boolean}; Returns: undefined};
      confirm_match_result: {Args: {result_id: string}; Returns: undefined};
      confirm_roster: {Args: {p_post: string}; Returns: undefined};
      court_match_count: {Args: {p_name: string; p_district: string}; Returns: number};
      create_chat_group: {Args: {p_name: string; p_members: string[]}; Returns: string};
      create_match_poll: {Args: {p_city: string; p_district: string; p_format: string; p_date: string; p_slots: string[]; p_venue?: string; p_note?: string; p_hours?: number}; Returns: string};
      create_story: {Args: {p_image_url: string; p_caption?: string}; Returns: string};
      create_training: {Args: {p: Json}; Returns: Database['public']['Tables']['trainings']['Row']};
      decline_match_poll: {Args: {p_poll: string; p_reason: string}; Returns: undefined};
      delete_match_poll: {Args: {p_poll: string}; Returns: undefined};
      delete_my_account: {Args: Record<PropertyKey, never>; Returns: undefined};
      delete_poll_comment: {Args: {p_id: number}; Returns: undefined};
      dispute_match_result: {Args: {result_id: string}; Returns: undefined};
      district_rank: {Args: {p_user: string}; Returns: number};
      edit_message: {Args: {p_id: number; p_body: string}; Returns: Database['public']['Tables']['messages']['Row']};
      head_to_head: {Args: {p_other: string}; Returns: {won: boolean; score: string; change: number; tournament: boolean; played_at: string}[]};
      invite_to_match: {Args: {p_post: string; p_friend: string}; Returns: undefined};
      is_admin: {Args: Record<PropertyKey, never>; Returns: boolean};
      join_tournament: {Args: {p_tournament: string; p_partner?: string}; Returns: string};
      join_training: {Args: {p_id: string}; Returns: undefined};
      leave_chat_group: {Args: {p_group: string}; Returns: undefined};
      leave_confirmed_match: {Args: {p_post: string}; Returns: boolean};
      leave_tournament: {Args: {p_tournament: string}; Returns: undefined};
      leave_training: {Args: {p_id: string}; Returns: undefined};
      leaving_costs: {Args: {p_post: string}; Returns: boolean};
      manager_add_player: {Args: {p_post: string; p_user: string; p_side: string}; Returns: undefined};
      manager_hand_over: {Args: {p_post: string; p_user: string}; Returns: undefined};
      manager_remove_player: {Args: {p_post: string; p_user: string}; Returns: string};
      mark_announcement_seen: {Args: {p_id: string}; Returns: undefined};
      mark_group_read: {Args: {p_group: string}; Returns: undefined};
      mark_match_not_played: {Args: {p_post: string; reason: string}; Returns: undefined};
      mark_season_seen: {Args: {p_season: number}; Returns: undefined};
      message_block_reason: {Args: {p_target: string}; Returns: string};
      my_block_relations: {Args: Record<PropertyKey, never>; Returns: {user_id: string; i_blocked: boolean}[]};
      my_chat_groups: {Args: Record<PropertyKey, never>; Returns: {id: string; name: string; avatar_url: string; member_count: number; last_body: string; last_user: string; last_at: string; unread: number}[]};
      my_invite_stats: {Args: Record<PropertyKey, never>; Returns: {code: string; joined: number; rewarded: number; can_redeem: boolean; referred: boolean}[]};
      my_listings: {Args: Record<PropertyKey, never>; Returns: Database['public']['Tables']['match_posts']['Row'][]; SetofOptions: {from: '*'; to: 'match_posts'; isOneToOne: false; isSetofReturn: true}};
      my_match_chats: {Args: Record<PropertyKey, never>; Returns: {post_id: string; venue: string; match_time: string; format: string; closes_at: string; last_user: string; last_body: string; member_count: number; unread: boolean}[]};
      my_pair_warning: {Args: {p_post: string}; Returns: {full_name: string; rakip: number; takim: number}[]};
      my_sportsmanship_ratings: {Args: {p_source: string; p_ref: string}; Returns: {rated_id: string; stars: number; tags: string[]}[]};
      my_tournament_opponents: {Args: Record<PropertyKey, never>; Returns: {tournament_id: string; title: string; image_url: string; my_status: string; opp_entry: string; opp_name: string; opp_status: string; scheduled_at: string; venue: string}[]};
      name_problem: {Args: {p_name: string}; Returns: string};
      newest_comments: {Args: {p_post: string}; Returns: Database['public']['Tables']['feed_comments']['Row'][]; SetofOptions: {from: '*'; to: 'feed_comments'; isOneToOne: false; isSetofReturn: true}};
      newest_notifications: {Args: Record<PropertyKey, never>; Returns: Database['public']['Tables']['notifications']['Row'][]; SetofOptions: {from: '*'; to: 'notifications'; isOneToOne: false; isSetofReturn: true}};
      newest_poll_comments: {Args: {p_poll: string}; Returns: Database['public']['Tables']['match_poll_comments']['Row'][]; SetofOptions: {from: '*'; to: 'match_poll_comments'; isOneToOne: false; isSetofReturn: true}};
      newest_posts: {Args: Record<PropertyKey, never>; Returns: Database['public']['Tables']['feed_posts']['Row'][]; SetofOptions: {from: '*'; to: 'feed_posts'; isOneToOne: false; isSetofReturn: true}};
      newest_stories: {Args: Record<PropertyKey, never>; Returns: Database['public']['Tables']['stories']['Row'][]; SetofOptions: {from: '*'; to: 'stories'; isOneToOne: false; isSetofReturn: true}};
      next_announcement: {Args: Record<PropertyKey, never>; Returns: {id: string; title: string; body: string; image_url: string; action_label: string; action_route: string}[]};
      object_match_result: {Args: {result_id: string; reason: string}; Returns: undefined};
      object_no_show: {Args: {p_post: string; p_reason: string}; Returns: undefined};
      object_tournament_result: {Args: {p_match: string; p_reason: string}; Returns: undefined};
      open_listings: {Args: Record<PropertyKey, never>; Returns: Database['public']['Tables']['match_posts']['Row'][]; SetofOptions: {from: '*'; to: 'match_posts'; isOneToOne: false; isSetofReturn: true}};
      open_polls: {Args: {p_city?: string; p_district?: string}; Returns: Database['public']['Tables']['match_polls']['Row'][]; SetofOptions: {from: '*'; to: 'match_polls'; isOneToOne: false; isSetofReturn: true}};
      open_trainings: {Args: Record<PropertyKey, never>; Returns: Database['public']['Tables']['trainings']['Row'][]; SetofOptions: {from: '*'; to: 'trainings'; isOneToOne: false; isSetofReturn: true}};
      owner_save_tournament: {Args: {p_id: string; p: Json}; Returns: undefined};
      owner_update_post: {Args: {p_post: string; p_date: string; p_time: string; p_venue: string; p_court_booked: boolean; p_court_fee: string}; Returns: undefined};
      post_pair_limits: {Args: {p_post: string}; Returns: {a: string; b: string; rakip: number; takim: number}[]};
      predict_match: {Args: {p_post: string; p_side?: string}; Returns: {awarded: boolean; used: number; limit: number}};
      prediction_counts: {Args: {p_posts: string[]}; Returns: {post_id: string; a: number; b: number; mine: string}[]};
      rate_sportsmanship: {Args: {p_source: string; p_ref: string; p_rated: string; p_stars: number; p_tags?: string[]}; Returns: undefined};
      redeem_invite_code: {Args: {p_code: string}; Returns: string};
      remove_group_member: {Args: {p_group: string; p_user: string}; Returns: undefined};
      rename_chat_group: {Args: {p_group: string; p_name: string}; Returns: undefined};
      report_no_show: {Args: {p_post: string; p_absent: string[]}; Returns: undefined};
      request_share_reward: {Args: {p_post: string; p_link?: string}; Returns: {used: number; limit: number}};
      request_tournament: {Args: {p: Json}; Returns: undefined};
      respond_challenge: {Args: {p_id: string; p_accept: boolean; p_slot?: number}; Returns: undefined};
      respond_roster_change: {Args: {p_request: string; p_accept: boolean}; Returns: undefined};
      roster_request_info: {Args: {p_request: string}; Returns: {requester: string; format: string; match_date: string; match_time: string; venue: string; status: string}[]};
      save_coach_listing: {Args: {p: Json; p_id?: string}; Returns: undefined};
      schedule_tournament_match: {Args: {p_tournament: string; p_opponent_entry: string; p_at: string; p_venue: string}; Returns: undefined};
      search_members: {Args: {p_text: string; p_without?: string[]}; Returns: {id: string; full_name: string; username: string; points: number; wins: number; city: string; district: string; avatar_url: string}[]};
      send_challenge: {Args: {p_to: string; p_slots: string[]; p_venue: string; p_court_booked?: boolean; p_message?: string}; Returns: undefined};
      send_group_message: {Args: {p_group: string; p_body: string; p_key?: string}; Returns: number};
      send_match_chat: {Args: {p_post: string; p_body: string; p_key?: string}; Returns: number};
      set_group_avatar: {Args: {p_group: string; p_url: string}; Returns: undefined};
      set_match_chat_link: {Args: {p_post: string; p_title: string; p_url: string}; Returns: undefined};
      settle_pushes: {Args: {p_sent?: number[]; p_tickets?: Json; p_gone?: string[]}; Returns: undefined};
      sportsmanship_summary: {Args: {p_user: string}; Returns: {ratings: number; average: number; top_tags: string[]}[]};
      story_viewers: {Args: {p_story: string}; Returns: {viewer_id: string; full_name: string; avatar_url: string; liked: boolean; viewed_at: string}[]};
      submit_level_test: {Args: {p_answers: number[]}; Returns: number};
      submit_match_result: {Args: {p_post: string; p_winner: string; p_score: string}; Returns: string};
      submit_tournament_result: {Args: {p_match: string; p_winner: string; p_score: string}; Returns: undefined};
      suggest_court: {Args: {p: Json}; Returns: undefined};
      toggle_comment_pin: {Args: {p_comment_id: string}; Returns: undefined};
      toggle_poll_like: {Args: {p_poll: string}; Returns: boolean};
      touch_presence: {Args: Record<PropertyKey, never>; Returns: undefined};
      tournament_standings: {Args: {p_tournament: string}; Returns: {entry_id: string; group_no: number; rank: number; played: number; wins: number; draws: number; losses: number; set_diff: number; game_diff: number; points: number}[]};
      unused_pictures: {Args: Record<PropertyKey, never>; Returns: {bucket: string; names: string[]}[]};
      username_available: {Args: {p_username: string}; Returns: boolean};
      view_story: {Args: {p_story: string; p_like?: boolean}; Returns: undefined};
      vote_match_poll: {Args: {p_poll: string; p_slots: string[]}; Returns: undefined};
      withdraw_coach_application: {Args: {p_id: string}; Returns: undefined};
      withdraw_tournament_request: {Args: {p_id: string}; Returns: undefined};
    };
    Enums: Record<never, never>;
    CompositeTypes: Record<never, never>;
  };
}
