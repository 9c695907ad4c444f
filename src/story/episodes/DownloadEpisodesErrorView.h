// Tells players that an episode couldn't be downloaded, and lets them try again.
#pragma once
#include "IEpisodeDownloads.h"
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

struct IViewStack;

class DownloadEpisodesErrorView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("InvokeRetryClicked", [this] { RetryClicked.Raise(); });
    }
    Event<> RetryClicked;
};

class DownloadEpisodesErrorHandler final : public IDownloadEpisodesErrorHandler {
public:
    explicit DownloadEpisodesErrorHandler(IViewStack& viewStack) : viewStack_(viewStack) {}
    Routine ShowErrors(std::vector<std::string> errors) override;

private:
    IViewStack& viewStack_;
};
