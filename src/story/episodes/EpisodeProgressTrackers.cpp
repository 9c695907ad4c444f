#include "EpisodeProgressTrackers.h"

#include "IEpisodeDownloads.h"

void EpisodeDownloadLoadingProgressTracker::OnProgress(
    const EnsureEpisodeDownloadedFlowContext& downloadProgress) {
    progress = downloadProgress.CurrentProgress;
    progressText_ = downloadProgress.ProgressText;
    if (ProgressChanged) ProgressChanged(*this);
}
