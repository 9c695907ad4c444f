// Components that show the season on any screen: the progress towards the next stage, the time that
// is left, and a button that explains the season.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"

class Clip;
class SeasonPassInfoViewController;
class SeasonPassRules;
class SeasonPassSystemComposer;
class Text;
struct ISeasonPassActiveFeatureQuerier;

class SeasonPassProgressWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;  // its size may have changed
    void Inject(SeasonPassSystemComposer& season, SeasonPassRules& rules);

private:
    void UpdateVisuals();

    Ref<Node> content_;  // visible during a season, after its intro; may be null
    Ref<Text> progressText_, nextStageText_;
    Ref<Clip> progressBarMask_;
    Ref<Node> vaultVisualsPivot_, normalVisualsPivot_;
    std::string completedText_;
    const SeasonPassSystemComposer* season_ = nullptr;
    const SeasonPassRules* rules_ = nullptr;
    float progress_ = 0;
    std::vector<Connection> changed_;
};

class SeasonPassTimer : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override { UpdateVisuals(); }
    void Inject(SeasonPassSystemComposer& season);

private:
    void UpdateVisuals();

    Ref<Text> timerText_;
    Ref<Node> content_;  // hidden if the season has no end; may be null
    const ISeasonPassActiveFeatureQuerier* querier_ = nullptr;
    int shownSeconds_ = -1;
};

class SeasonPassInfoViewButton : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override;
    void Inject(SeasonPassInfoViewController& info) { info_ = &info; }

private:
    SeasonPassInfoViewController* info_ = nullptr;
};
