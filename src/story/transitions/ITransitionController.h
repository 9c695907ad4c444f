// Views that cover the screen while what lies behind them changes.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"
#include "ui/views/stack/IView.h"

#include <string>

NAMED_ENUM(TransitionViewType, Swipe, BlackFade, Logo, Pattern, Stripes, Pivot, Circles, Arrow,
           Diamonds, BlackFadeQuick)

enum class TransitionLocation { BootFlow, EnterLevelFlow, BetweenLevels, LeaveLevelFlow };

struct ITransitionController {
    virtual ~ITransitionController() = default;

    // Ends when the view covers the screen. One that is there already stays as it is. The
    // background is the name of a template in Transitions/TransitionBackgrounds: without one, and
    // for a name that isn't there, they come in turn.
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

// A view with this marker on its root lets no transition begin while it is on top.
struct IViewBlocksTransitions {
    virtual ~IViewBlocksTransitions() = default;
};
