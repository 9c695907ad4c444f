// A visit backstage, from the curtain before it to the one after it.
#pragma once
#include "BackStageAssets.h"
#include "BackStageButton.h"
#include "PresenterWardrobeFlow.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/flows/full_screen.h"

struct IBackStageAnalytics;
struct IBackgroundCutsceneController;
struct ICharactersController;
struct IHomeEpisodeFlowController;
struct ILocationCamera;
struct IMainViewController;
struct ITransitionController;
struct IViewStack;

// Bundles what the flows need from the rest of the game. It holds only references, so a copy is
// cheap but shares the same services, which must outlive it.
struct BackStageFlowServices {
    IFlowStack& flowStack;
    IFullScreenManager& fullScreenManager;
    IViewStack& viewStack;
    ITransitionController& transitionController;
    ILocationCamera& locationCamera;
    IBackgroundCutsceneController& backgroundCutsceneController;
    ICharactersController& charactersController;
    ICharacterPlacementController& characterPlacementController;
    IMainViewController& mainViewController;
    IHomeEpisodeFlowController& homeEpisodeFlowController;
};

// Creates the flows of a visit and is also their shared context: the load and main flows keep a
// reference to it and read its public members directly, while the other two get just the parts
// they need. Construct it after the objects it refers to, and keep it until the last flow has
// ended.
class BackstageFlowsFactory final {
public:
    BackstageFlowsFactory(const BackStageFlowServices& services,
                          const PresenterWardrobeServices& wardrobe, const IBackStageAssets& assets,
                          const IBackStageUnlockModel& unlockModel, IBackStageAnalytics& analytics,
                          BackStageTutorialModel& tutorialModel,
                          const BackStageCharacterAnimatorHandler& animatorHandler)
        : services(services),
          wardrobe(wardrobe),
          assets(assets),
          unlockModel(unlockModel),
          analytics(analytics),
          tutorialModel(tutorialModel),
          animatorHandler(animatorHandler) {}

    std::shared_ptr<IFlow> CreateLoadFlow() const;
    std::shared_ptr<IFlow> CreateMainFlow() const;
    std::shared_ptr<IFlow> CreatePresenterWardrobeFlow(std::shared_ptr<Character> character) const;
    // The status is copied into the flow, so its view explains the lock as it was at this call,
    // even if the person is unlocked meanwhile.
    std::shared_ptr<IFlow> CreateLockedCharacterFlow(std::shared_ptr<Character> character,
                                                     const BackStageLockStatus& status) const;

    // The two service bundles are copied, so the structs passed to the constructor may be
    // temporary. The members below are references, and their objects must stay alive.
    const BackStageFlowServices services;
    const PresenterWardrobeServices wardrobe;
    const IBackStageAssets& assets;
    const IBackStageUnlockModel& unlockModel;
    IBackStageAnalytics& analytics;
    BackStageTutorialModel& tutorialModel;
    const BackStageCharacterAnimatorHandler& animatorHandler;
};

// The entry point for code that should not know the factory. Each call pushes a new load flow.
class BackStageFlowStarter final : public IBackStageFlowStarter {
public:
    BackStageFlowStarter(IFlowStack& flowStack, const BackstageFlowsFactory& flowsFactory)
        : flowStack_(flowStack), flowsFactory_(flowsFactory) {}
    void TryStartBackStageFlow() override { flowStack_.Push(flowsFactory_.CreateLoadFlow()); }

private:
    IFlowStack& flowStack_;
    const BackstageFlowsFactory& flowsFactory_;
};

// There is nothing to load, so this only starts BackStageMainFlow.
class LoadBackStageFlow final : public IFlow {
public:
    explicit LoadBackStageFlow(const BackstageFlowsFactory& flowsFactory)
        : flowsFactory_(flowsFactory) {}
    Routine Run() override;
    void OnExit() override;

private:
    const BackstageFlowsFactory& flowsFactory_;
    // Written by Run and read by OnExit. The const fixes only the holder; its value can still be
    // set.
    const EnumeratorResult<bool> result_;
};

// Runs the visit and owns the screen during it. The screen manager and the exit handlers share
// ownership through shared_from_this, so an instance must be held by a shared_ptr before Run
// starts, as CreateMainFlow does.
class BackStageMainFlow final : public IFlow,
                                public IFullScreenOwner,
                                public std::enable_shared_from_this<BackStageMainFlow> {
public:
    explicit BackStageMainFlow(const BackstageFlowsFactory& flowsFactory)
        : factory_(flowsFactory), services_(flowsFactory.services) {}

    Routine Run() override;
    void OnExit() override;

    Routine ScreenAcquired() override;
    void ScreenLost() override {}
    void ScreenReady() override {}

private:
    Routine ShowCurtain() const;
    Routine OpenView();
    Routine SetupScene() const;
    void SetupPresenterButtons() const;
    Routine HandleSelections();
    Routine CharacterSelectedFlow(std::shared_ptr<Character> character) const;
    Routine Leave();

    const BackstageFlowsFactory& factory_;
    // Refers to the copy inside the factory, not to a copy of its own.
    const BackStageFlowServices& services_;
    // Empty until OpenView has created it. Both Leave and the exit handler of Run may destroy its
    // root, so test it before use after each wait.
    Ref<BackStageMainView> mainView_;
    // Set by the back button and cleared by ScreenAcquired. It is a request only: HandleSelections
    // acts on it once nobody is being dressed.
    bool shouldQuit_ = false;
    std::shared_ptr<Character> selected_;  // null once it has been handled
    // For the events of mainView_. Their handlers use this flow through a plain this pointer, so
    // the connections belong to the flow.
    std::vector<Connection> connections_;
};

// Shows one locked person's reason until the player closes the view. It shares ownership of the
// character, because the view's Init gets it only by reference.
class BackStageLockedStatusFlow final : public IFlow {
public:
    BackStageLockedStatusFlow(std::shared_ptr<Character> character,
                              const BackStageLockStatus& status, const IBackStageAssets& assets,
                              IViewStack& viewStack)
        : character_(std::move(character)),
          status_(status),
          assets_(assets),
          viewStack_(viewStack) {}
    Routine Run() override;

private:
    const std::shared_ptr<Character> character_;
    const BackStageLockStatus status_;
    const IBackStageAssets& assets_;
    IViewStack& viewStack_;
};
