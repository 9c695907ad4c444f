#include "DownloadEpisodesErrorView.h"

#include "ui/views/stack/ShowUntil.h"

// The log has what went wrong; the player can only try again.
Routine DownloadEpisodesErrorHandler::ShowErrors(std::vector<std::string>) {
    const Ref<DownloadEpisodesErrorView> view(
        CreateView<DownloadEpisodesErrorView>("Episodes/DownloadEpisodesErrorView"));
    co_yield ShowUntil(viewStack_, view, view->RetryClicked);
}
