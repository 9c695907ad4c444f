// The episodes side by side: a tab for each, and below them the card of the chosen one.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class ScrollView;
class TextureWidget;
class ViewStackWidget;

class EpisodesView : public GenericView {
public:
    static constexpr const char* path = "Episodes/EpisodesView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeClosed", [this] { Closed.Raise(); });
    }

    Node& ItemHolder() const { return *itemHolder_; }
    const ViewStackWidget& StackWidget() const { return *viewStackWidget_; }
    void FocusEpisodeButton(const Node& button);

    TemplatePath tabButtonPrefab, tabButtonPrefabDefault;  // the second one is for the last tab
    TemplatePath episodeInfoViewPrefab, episodeInfoViewPrefabDefault;
    Event<> Closed;

private:
    Ref<Node> itemHolder_;
    Ref<ViewStackWidget> viewStackWidget_;
    Ref<ScrollView> scrollRect_;
};

class EpisodeTabButton : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }
    void SetSelected(bool selected);
    void ShowEpisode(const std::string& episodeId);

    Event<> Clicked;

private:
    std::vector<Ref<TextureWidget>> icons_;
    Ref<Node> deselectedPivot_, selectedPivot_;
};
