// Views that cover the screen while what lies behind them changes.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"
#include "ui/views/stack/IView.h"

#include <string>

// TemplateOf in TransitionController.cpp must list their templates in the same order, otherwise the
// wrong curtain is shown.
NAMED_ENUM(TransitionViewType, Swipe, BlackFade, Logo, Pattern, Stripes, Pivot, Circles, Arrow,
           Diamonds, BlackFadeQuick)

enum class TransitionLocation { BootFlow, EnterLevelFlow, BetweenLevels, LeaveLevelFlow };

struct ITransitionController {
    virtual ~ITransitionController() = default;

    // Ends when the view covers the screen. Does nothing if a view of this type is already shown,
    // or if the top view blocks transitions. customBackgroundId is the name of a template in
    // Transitions/TransitionBackgrounds. If it's empty or unknown, the backgrounds take turns.
    virtual Routine ShowTransitionView(TransitionViewType viewType, std::string customText,
                                       std::string customBackgroundId, Animate animate) = 0;
    virtual Routine ShowTransitionView(TransitionLocation location, std::string customText,
                                       std::string customBackgroundId, Animate animate) = 0;
    enum class MoveToFront { No, Yes };
    virtual Routine RemoveTransitionView(TransitionViewType viewType, Animate animate,
                                         MoveToFront moveToFront) = 0;
    virtual Routine RemoveAllTransitionViewExcept(TransitionViewType viewType, Animate animate) = 0;
    virtual Routine RemoveAllTransitionViews(Animate animate) = 0;

    virtual bool HasActiveTransitionView() const = 0;
    virtual bool IsAnimatingTransition() const = 0;
};

// For a component on the root of a view. While that view is on top, no transition begins.
struct IViewBlocksTransitions {
    virtual ~IViewBlocksTransitions() = default;
};
