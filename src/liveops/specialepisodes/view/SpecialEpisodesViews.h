// The screens of special episodes.
#pragma once
#include "engine/node/named_call.h"
#include "foundation/events/event.h"
#include "story/episodes/view/EpisodeInfoWidget.h"
#include "ui/views/stack/GenericView.h"

class SpecialEpisodesIntroView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("InvokePlay", [this] { PlayClicked.Raise(); });
        a("InvokeClose", [this] { CloseClicked.Raise(); });
    }
    Event<> PlayClicked, CloseClicked;
};

// Shown while the episode is being downloaded. After that, its button starts the episode.
class SpecialEpisodesDownloadingView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeButtonClicked", [this] { ButtonClicked.Raise(); });
        a("InvokeClose", [this] { CloseClicked.Raise(); });
    }
    void ShowContentReady(bool isReady);
    EpisodeInfoWidget& InfoWidget() const { return *infoWidget_; }

    Event<> ButtonClicked, CloseClicked;

private:
    Ref<EpisodeInfoWidget> infoWidget_;
    Ref<Node> okLabel_, playLabel_;
    NamedCall onContentReady_;
};
