// For views that offer a level: a tag that shows how much more the level brings if it's hard or
// rewards are doubled, and a tooltip that explains this. Both only work once the level's session
// has started, as in MainPreGameView. Before that, they would show the last level's factor.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "level/context/ILevelPlayingContextVisuals.h"
#include "level/session/LevelPlayingContext.h"
#include "ui/views/widgets/ISimpleTooltipWidget.h"

#include <map>
#include <optional>

struct IDoubleRewardsActivationEvents;
struct IDoubleRewardsAffectedItemsVisualsBuilder;
struct IDoubleRewardsIsActiveRightNow;
struct ILevelCompletedRewards;
struct ILevelRewardsModifiersCombinedMultiplierRegistry;

struct LevelRewardsVisualsServices {
    const ILevelCompletedRewards& levelCompletedRewards;
    const IDoubleRewardsIsActiveRightNow& doubleRewards;
    const ILevelRewardsModifiersCombinedMultiplierRegistry& combinedMultiplier;
};

class LevelRewardsTag : public ComponentLifecycleBroadcaster, public ILevelPlayingContextVisuals {
public:
    void Members(MemberList& m) override;
    void Inject(const LevelRewardsVisualsServices& services);
    void UpdateVisuals(const LevelPlayingContext& context) override;
    void UpdateVisualsUsingLastContext();

    const TemplatePath& RowTemplate() const { return rewardsVisual_; }
    const LevelPlayingContext* Context() const { return context_ ? &*context_ : nullptr; }

private:
    void ShowRewards(const LevelPlayingContext& context);

    Ref<Node> activablePivot_, rewardsVisualsParent_, doubleRewardsActivablePivot_;
    Ref<Image> tagImage_;
    TemplatePath rewardsVisual_;  // a RewardIcon: an item with "+50" or "x3"
    Ref<Text> rewardsMultiplierText_;
    Colour normalColour_, hardColour_, veryHardColour_;
    std::optional<LevelRewardsVisualsServices> services_;
    std::optional<LevelPlayingContext> context_;
    std::vector<Ref<Node>> rows_;
};

class LevelRewardsTagController : ComponentLifecycleHandler<LevelRewardsTag> {
public:
    LevelRewardsTagController(const LevelRewardsVisualsServices& services,
                              IDoubleRewardsActivationEvents& events);
    const LevelRewardsTag* FirstTag() const { return tags_.empty() ? nullptr : tags_.front(); }

private:
    void InitializeComponent(LevelRewardsTag& tag) override;
    void TeardownComponent(LevelRewardsTag& tag) override { std::erase(tags_, &tag); }
    void UpdateAll() const;

    const LevelRewardsVisualsServices services_;
    std::vector<LevelRewardsTag*> tags_;
    const Connection activated_, deactivated_;
};

// ---------------------------------------------------------------- the tooltip
class LevelRewardsTooltipWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    Text& TooltipHeaderText() const { return *text_; }
    ISimpleTooltipWidget& SimpleTooltipWidget() const { return *simpleTooltipWidget_; }
    Node& Rows() const { return *rows_; }

private:
    Ref<Text> text_;
    Ref<ISimpleTooltipWidget> simpleTooltipWidget_;
    Ref<Node> rows_;
};

// Updates the tooltip each time it opens.
class LevelRewardsTooltipContentUpdater : ComponentLifecycleHandler<LevelRewardsTooltipWidget> {
public:
    LevelRewardsTooltipContentUpdater(const LevelRewardsVisualsServices& services,
                                      const LevelRewardsTagController& tags,
                                      IDoubleRewardsAffectedItemsVisualsBuilder& doubledItems,
                                      IDoubleRewardsActivationEvents& events);

private:
    void InitializeComponent(LevelRewardsTooltipWidget& widget) override;
    void TeardownComponent(LevelRewardsTooltipWidget& widget) override {
        shownTooltips_.erase(&widget);
    }
    void Update(LevelRewardsTooltipWidget& widget) const;
    void UpdateAll() const;

    const LevelRewardsVisualsServices services_;
    const LevelRewardsTagController& tags_;
    IDoubleRewardsAffectedItemsVisualsBuilder& doubledItems_;
    std::map<LevelRewardsTooltipWidget*, Connection> shownTooltips_;
    const Connection activated_, deactivated_;
};

struct LevelRewardsVisualsSystemComposer {
    LevelRewardsVisualsSystemComposer(const LevelRewardsVisualsServices& services,
                                      IDoubleRewardsActivationEvents& events,
                                      IDoubleRewardsAffectedItemsVisualsBuilder& doubledItems)
        : tags(services, events), tooltips(services, tags, doubledItems, events) {}
    LevelRewardsTagController tags;
    LevelRewardsTooltipContentUpdater tooltips;
};
