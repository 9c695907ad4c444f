// The pop-ups of super magic: one begins and ends the feature, the other announces the magic.
#pragma once
#include "foundation/flows/flow.h"
#include "liveops/placements/IPlacementRunnable.h"
#include "liveops/supermagic/ISuperMagic.h"
#include "ui/views/stack/GenericView.h"

class SuperMagicActivation;
class SuperMagicSideButton;
struct ILevelFlowStarter;
struct IViewPresentation;

// The class of three views, which only differ in their templates: what the feature is, how it
// works, and that the player has the magic.
struct SuperMagicView : GenericView {
    void Actions(ActionList& a) override {
        a("InvokePlay", [this] { PlayClicked.Raise(); });
        a("InvokeClose", [this] { CloseClicked.Raise(); });
    }
    Event<> PlayClicked, CloseClicked;
};

class SuperMagicViewFlow : public IFlow {
public:
    static constexpr auto intro = "SuperMagic/SuperMagicIntroView";
    static constexpr auto info = "SuperMagic/SuperMagicInfoView";
    static constexpr auto itemActivated = "SuperMagic/SuperMagicItemActivatedView";

    SuperMagicViewFlow(const char* path, IViewPresentation& viewPresentation,
                       ILevelFlowStarter& levelFlowStarter, EnumeratorResult<bool> plays = {})
        : path_(path),
          viewPresentation_(viewPresentation),
          levelFlowStarter_(levelFlowStarter),
          startsNextLevel_(std::move(plays)) {}
    Routine Run() override;
    bool Shows(std::string_view path) const { return path == path_; }

private:
    const char* const path_;
    IViewPresentation& viewPresentation_;
    ILevelFlowStarter& levelFlowStarter_;
    const EnumeratorResult<bool> startsNextLevel_;
};

struct SuperMagicViewServices {
    IViewPresentation& viewPresentation;
    ILevelFlowStarter& levelFlowStarter;
};

class SuperMagicIntroViewPlacement : public IPlacementRunnableCanBreak {
public:
    SuperMagicIntroViewPlacement(const SuperMagicViewServices& services,
                                 SuperMagicActivation& activation, SuperMagicSideButton& sideButton)
        : services_(services), activation_(activation), sideButton_(sideButton) {}

    std::string ID() const override { return "SuperMagicIntroView"; }
    Routine Run(IPlacementViewMediator&, EnumeratorResult<bool> breakFlow) override;

private:
    const SuperMagicViewServices services_;
    SuperMagicActivation& activation_;
    SuperMagicSideButton& sideButton_;
};

class SuperMagicItemActivatedViewPlacement : public IPlacementRunnableNoBreak {
public:
    SuperMagicItemActivatedViewPlacement(const SuperMagicViewServices& services,
                                         ISuperMagic& superMagic);

    std::string ID() const override { return "SuperMagicItemActivatedView"; }
    Routine Run(IPlacementViewMediator&) override;

private:
    const SuperMagicViewServices services_;
    bool mustShowItemAcquired_ = false;
    const Connection acquired_, lost_;
};
