// The tutorial on the first board. It explains what brooms are for, where more of them come from,
// and what players get in the end.
#pragma once
#include "engine/node/named_call.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "minigames/hiddenitems/IFindHiddenItems.h"
#include "ui/views/tutorials/ITutorialCondition.h"
#include "ui/views/tutorials/TutorialStepContent.h"
#include "ui/views/widgets/AnimatedWidget.h"

struct IInventoryService;
struct TutorialConditionRegistry;

// CanRun() also makes sure that the player has the two brooms that the tutorial needs.
class HiddenItemsFeatureCondition : public ITutorialCondition {
public:
    HiddenItemsFeatureCondition(const IFindHiddenItemsActivator& activator,
                                const IFindHiddenItemsProgression& progression,
                                IInventoryService& inventory, TutorialConditionRegistry& registry);
    std::string_view Id() const override { return "HiddenItemsFeatureCondition"; }
    bool CanRun() override;

private:
    const IFindHiddenItemsActivator& activator_;
    const IFindHiddenItemsProgression& progression_;
    IInventoryService& inventory_;
};

// The part of the tutorial that the attic's own view shows. The steps start its stages by name.
class FindHiddenItemsTutorialView : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

private:
    void ShowOverlays(bool overGameboard, bool overRewards) const;
    Routine ChangeTo(Ref<Node> next) const;
    Routine EnableTaps() const;
    Routine ShowStage1();
    Routine ShowStage2();
    Routine ShowStage3();
    Routine ShowStage4();
    Routine HideStage4();
    Routine AnimateShow(Ref<Node> tooltip) const;
    Routine AnimateHide(Ref<Node> tooltip) const;

    Ref<Node> gameboardOverlay_, rewardsOverlay_, helpTooltip_, useToolTooltip_, beatLevelsTooltip_,
        getInsideTooltip_, chestHighlight_, onTapButton_;
    Curve animationCurve_;
};

// Calls actions of the view by name when a tutorial step begins and ends.
class HiddenItemsLessonStep : public Component,
                              public ITutorialSetupElement,
                              public ITutorialTeardownElement {
public:
    void Members(MemberList& m) override;
    void SetupElement(IView& stepView) override;
    void Teardown() override;

private:
    std::string begins_, ends_;
    Ref<Node> view_;
};
