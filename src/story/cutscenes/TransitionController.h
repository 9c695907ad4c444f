// Shows at most one view of each kind, and takes it away again.
#pragma once
#include "ITransitionController.h"
#include "ui/views/stack/GenericView.h"

#include <map>
#include <set>

class Text;
struct IViewStack;

// Which view covers which change.
struct TransitionsConfig {
    static constexpr const char* path = "Transitions/TransitionsConfig";

    // By default, three of the four changes use Pattern. As there's at most one view of each kind,
    // they share it: a Pattern shown on entering a level is the same entry that BetweenLevels
    // would use.
    TransitionViewType BootFlow = TransitionViewType::Logo,
                       EnterLevelFlow = TransitionViewType::Pattern,
                       BetweenLevels = TransitionViewType::Pattern,
                       LeaveLevelFlow = TransitionViewType::Pattern;
    TransitionViewType GetViewType(TransitionLocation location) const;
    void Members(MemberList& m);
};

// On the root of every transition's template.
class TransitionView : public GenericView, public IOverlayView {
public:
    void Members(MemberList& m) override;
    void SetCustomText(const std::string& text);  // the default text if it's empty

private:
    Ref<Text> textField_;
    // Kept here because a custom text takes its place in the field, and an empty one has to bring
    // it back.
    std::string defaultText_;
};

// Keeps its views by kind in transitionViews_, and the kinds that are moving in animating_. The
// two are separate because a view can be there without moving, for example while it covers a
// change.
class TransitionController : public ITransitionController {
public:
    explicit TransitionController(IViewStack& viewStack);

    // The text is taken by value, because the routine may still be running when the caller's
    // string is gone.
    Routine ShowTransitionView(TransitionViewType viewType, std::string customText,
                               Animate animate) override;
    Routine ShowTransitionView(TransitionLocation location, std::string customText,
                               Animate animate) override;
    Routine RemoveTransitionView(TransitionViewType viewType, Animate animate,
                                 MoveToFront moveToFront) override;
    Routine RemoveAllTransitionViewExcept(TransitionViewType viewType, Animate animate) override;
    Routine RemoveAllTransitionViews(Animate animate) override;

    // Looks only at whether there are entries, so a view of whatever kind counts, moving or still.
    bool HasActiveTransitionView() const override { return !transitionViews_.empty(); }
    bool IsAnimatingTransition() const override { return !animating_.empty(); }

private:
    // Has its own copy of the kinds, so the set stays the same while entries are taken out of
    // transitionViews_.
    Routine RemoveAll(std::set<TransitionViewType> viewTypes, Animate animate,
                      MoveToFront moveToFront);
    std::set<TransitionViewType> LiveTypes() const;

    IViewStack& viewStack_;
    TransitionsConfig config_;
    // The kind is the key, so there can't be two entries for one kind.
    std::map<TransitionViewType, Ref<TransitionView>> transitionViews_;
    // A set and not a flag, since several kinds can be moving together. With Logo and Pattern in
    // it, IsAnimatingTransition stays true until both are taken out.
    std::set<TransitionViewType> animating_;
};
