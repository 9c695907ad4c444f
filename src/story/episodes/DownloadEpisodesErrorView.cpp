#include "DownloadEpisodesErrorView.h"

#include "ui/views/stack/ShowUntil.h"

// Doesn't show the errors, because players can only try again.
Routine DownloadEpisodesErrorHandler::ShowErrors(std::vector<std::string>) {
    const Ref<DownloadEpisodesErrorView> view(
        CreateView<DownloadEpisodesErrorView>("Episodes/DownloadEpisodesErrorView"));
    co_yield ShowUntil(viewStack_, view, view->RetryClicked);
}
