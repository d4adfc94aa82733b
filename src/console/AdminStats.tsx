import {A} from '@/admin/A';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {useRead} from '@/admin/useRead';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {StatsView} from './StatsView';
import type {StatsReport} from './statsReport';

export function AdminStats() {
  const {data, error, refetch} = useRead(['stats'], backend => backend.rpc('admin_stats'), {
    missing: 'İstatistikler henüz sunucuda kurulu değil (SQL bölümünü çalıştırın).',
    again: false,
  });
  const {control} = usePullRefresh({tint: A.accent});
  return (
    <AdminPage title="PELTO İstatistikleri" subtitle="Aşağı çekerek yenile" refreshControl={control}>
      <AdminList rows={data ? [data as unknown as StatsReport] : undefined} error={error} onRetry={refetch} empty="">
        {report => <StatsView key="report" data={report} />}
      </AdminList>
    </AdminPage>
  );
}
