#include "DownloadEpisodesErrorView.h"

#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"

// The log has what went wrong; the player can only try again.
Routine DownloadEpisodesErrorHandler::ShowErrors(std::vector<std::string>) {
    const Ref<DownloadEpisodesErrorView> view(
        CreateView<DownloadEpisodesErrorView>("Episodes/DownloadEpisodesErrorView"));
    co_yield OnTerminate([view, &presentation = viewPresentation_] {
        if (view) presentation.CloseAndDestroyView(*view, Animate::Yes);
    });
    bool isRetrying = false;
    const Connection retried = view->RetryClicked.Connect([&isRetrying] { isRetrying = true; });
    co_yield viewStack_.PushView(Ref<IView>(view), Animate::Yes);
    while (!isRetrying && view) co_yield NextStep;
    if (!view) co_return;
    co_yield viewStack_.PopView(Ref<IView>(view), Animate::Yes);
    if (view) view->Root().Destroy();
}
