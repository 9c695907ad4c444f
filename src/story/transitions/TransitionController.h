// Shows at most one view of each type, and removes it again.
#pragma once
#include "ITransitionController.h"
#include "TransitionBackgrounds.h"
#include "TransitionView.h"

#include <map>
#include <set>

struct IViewStack;

// Which type of view covers which change.
struct TransitionsConfig {
    // Where the constructor looks up the data that replaces the defaults below.
    static constexpr const char* path = "Transitions/TransitionsConfig";

    TransitionViewType BootFlow = TransitionViewType::Logo,
                       EnterLevelFlow = TransitionViewType::Pattern,
                       BetweenLevels = TransitionViewType::Pattern,
                       LeaveLevelFlow = TransitionViewType::Pattern;
    TransitionViewType GetViewType(TransitionLocation location) const;
    void Members(MemberList& m);
};

class TransitionController : public ITransitionController {
public:
    explicit TransitionController(IViewStack& viewStack);

    Routine ShowTransitionView(TransitionViewType viewType, std::string customText,
                               std::string customBackgroundId, Animate animate) override;
    // Looks up the view type for the location in config_ and passes the rest on to the overload
    // above.
    Routine ShowTransitionView(TransitionLocation location, std::string customText,
                               std::string customBackgroundId, Animate animate) override;
    Routine RemoveTransitionView(TransitionViewType viewType, Animate animate,
                                 MoveToFront moveToFront) override;
    Routine RemoveAllTransitionViewExcept(TransitionViewType viewType, Animate animate) override;
    Routine RemoveAllTransitionViews(Animate animate) override;

    // True from just before a view is pushed until its removal is over, so also while it animates.
    bool HasActiveTransitionView() const override { return !transitionViews_.empty(); }
    // Also true for a moment when a show or a removal finds nothing to do, as the type is entered
    // before that is checked.
    bool IsAnimatingTransition() const override { return !animating_.empty(); }

private:
    Routine RemoveAll(std::set<TransitionViewType> viewTypes, Animate animate,
                      MoveToFront moveToFront);
    std::set<TransitionViewType> ActiveTypes() const;

    IViewStack& viewStack_;
    TransitionsConfig config_;
    TransitionBackgrounds backgrounds_;
    // Holds at most one view for each type. A reference can be null if the view was destroyed
    // elsewhere.
    std::map<TransitionViewType, Ref<TransitionView>> transitionViews_;
    // Types with a show or a removal in progress. It works as a lock for each type.
    std::set<TransitionViewType> animating_;
};
