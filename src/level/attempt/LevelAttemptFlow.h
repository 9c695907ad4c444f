// One attempt at a level, from building its board to closing the last view.
#pragma once
#include "LevelAttemptCore.h"
#include "LevelPlayConfig.h"
#include "engine/node/object.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "level/session/IConsequence.h"
#include "level/view/ViewInputBlockingListener.h"
#include "level/widgets/LevelCheating.h"

enum class ContinueLevelAction;
enum class LevelState;
struct ContinueResult;
struct IAbandonLevelViewControllerFactory;
struct IAddContinueBoostersFlowFactory;
struct IAddPreGameBoosterFlowFactory;
struct IConsequences;
struct IGameViewContentAssets;
struct IGameViewContentAssetsFactory;
struct IGameViewController;
struct IGameboardViewController;
struct ILevelAttemptProgressionWriter;
struct ILevelAttemptViewsControllersFactory;
struct ILevelBackground;
struct ILevelTransitionsController;
struct IPauseBlurController;
struct IPauseLevelViewControllerFactory;
struct IPreAttemptRunnerFactory;
struct ISharedViewControllersFactory;
struct ITutorialVisualsFactory;
struct IVisualAttemptFlowPoints;
struct IWinStreakProgression;

class BoosterConfirmationOverlayContainer;
class LevelAttemptFlow;

struct LevelAttemptServices {
    LevelAttemptCoreServices& level;
    IPauseLevelViewControllerFactory& pauseLevelViewControllerFactory;
    ITutorialVisualsFactory& tutorialVisualsFactory;
    IWinStreakProgression& winStreakProgression;
    IViewPresentationEvents& viewStackEvents;
    IPreAttemptRunnerFactory& preAttemptRunnerFactory;
    ILevelAttemptProgressionWriter& progressionWriter;
    IVisualAttemptFlowPoints& visualFlowPoints;
    ILevelAttemptViewsControllersFactory& levelAttemptViewsControllersFactory;
    ILevelPlayConfigFactory& levelPlayConfigFactory;
    IGameViewContentAssetsFactory& gameViewContentAssetsFactory;
    ILevelTransitionsController& levelTransitionsController;
    ILevelBackground& levelBackground;
    IAddContinueBoostersFlowFactory& addContinueBoostersFlowFactory;
    IAddPreGameBoosterFlowFactory& addPreGameBoosterFlowFactory;
    ISharedViewControllersFactory& sharedViewControllersFactory;
    IAbandonLevelViewControllerFactory& abandonLevelViewControllerFactory;
    IConsequences& consequences;
    IPauseBlurController& pauseBlurController;
};

// The current attempt, for console commands and for the window's close button. `flow` is null
// between sessions. Warns players who would lose moves that they've bought.
struct RunningAttempt : IConsequence {
    explicit RunningAttempt(IConsequenceRegistry& consequences);
    ~RunningAttempt() override;
    RunningAttempt(const RunningAttempt&) = delete;

    bool IsValid(const LevelPlayingContext&) const override;
    Routine Show(IConsequenceView& view) override;

    LevelAttemptFlow* flow = nullptr;
    bool showsCheats = false;  // applies from the next level on
};

class LevelAttemptFlow : public LevelAttemptCore {
public:
    LevelAttemptFlow(const LevelAttemptServices& services, RunningAttempt& running);
    ~LevelAttemptFlow() override;

    void Initialize(ILevelSessionDataWriter& data) override;
    Routine SetupAttempt(ILevelSessionDataWriter& dataWriter) override;
    Routine RunAnyAvailableTutorial() override;
    Routine RunPrePlayerInteraction(const PreAttemptData& preAttemptData) override;
    Routine RunAttemptUntilFinalResult(ILevelSessionEvents& events,
                                       ILevelSessionDataWriter& dataWriter,
                                       IContinueFlowFactory& continueFactory,
                                       EnumeratorResult<LevelSessionResult> result) override;
    Routine RunFailedLevel(IFailedLevelFlow& failedLevelFlow,
                           ILevelSessionDataWriter& dataWriter) override;
    Routine RunCompletedLevel(ICompletedLevelFlow& completedLevelFlow,
                              ILevelSessionDataWriter& dataWriter) override;
    Routine CleanUp() override;

    // False once they're used up and more are offered.
    bool HasBoughtMoves() const;
    LevelCheating* Cheating() { return isPlaying_ ? &levelCheater_ : nullptr; }

    // Whether the window may be closed. If the level is being played and quitting would cost the
    // player something, asks first and returns false. Returns true if that question is already
    // open, or if the player is being offered more moves and hasn't got any yet. If only the last
    // pieces of a won level are still falling, saves the win, closes the game and returns false.
    // Also returns false for the second click of a double click.
    bool MayClose();

private:
    // Parts of the current session. They live until it has ended.
    struct Session {
        ILevelSessionEvents* events;
        ILevelSessionDataWriter* data;
        IContinueFlowFactory* continueFactory;
    };

    void ShowBrokenLevelError(const std::string& fileName) const override;
    Routine SetUp(ILevelSessionDataWriter* data);
    Routine EnsureBackgroundAndGameScreen();
    void CreateViews(const ILevelSessionDataWriter& data);
    void LetViewsBlockInput();
    void ConnectCheats();
    void OpenPauseView();
    Routine DoUnboxing();
    Routine PrepareBoard(const PreAttemptData* preAttemptData);

    Routine PlayUntilDecided(Session session, EnumeratorResult<LevelSessionResult> result);
    bool IsDialogOpen() const;
    Routine AskBeforeClosing();
    void LeaveAndCloseGame();
    bool HasWon() const;
    Routine PlayBoard();
    std::optional<LevelState> ExternallyDecidedState() const;
    Routine OfferContinue(Session session, EnumeratorResult<ContinueResult> answer,
                          EnumeratorResult<bool> goesOn);
    Routine Continue(Session session, ContinueResult taken);

    Routine WaitForAnimations();
    Routine Fail(IFailedLevelFlow* failedLevelFlow, ILevelSessionDataWriter* data);
    Routine Complete(ICompletedLevelFlow* completedLevelFlow, ILevelSessionDataWriter* data);

    const LevelAttemptServices services_;
    RunningAttempt& running_;

    // Some of the members below use the board. The base class owns it, so it's destroyed after
    // them.
    LevelPlayConfig levelPlayConfig_;
    std::shared_ptr<IGameViewContentAssets> contentAssets_;
    std::optional<ViewInputBlockingListener> viewInputBlockingListener_;
    Connection blocksInput_, paused_, cheatCompleteClicked_, cheatFailClicked_;
    std::unique_ptr<IGameboardViewController> gameboardViewController_;
    std::unique_ptr<IGameViewController> gameViewController_;
    Ref<Node> view_, boardView_;
    Ref<BoosterConfirmationOverlayContainer> boosterConfirmation_;
    LevelCheating levelCheater_;
    bool isPlaying_ = false, isClosingGame_ = false, hasDeclinedMoves_ = false;
    const ContinueResult* offer_ = nullptr;  // the answer so far, while more moves are offered
    double closedAt_ = 0;  // when the player last tried to close the window, in unscaled time
    Fiber pauseLevelFiber_, closingFiber_, transitionFiber_;
};

class LevelAttemptFlowFactory : public ILevelAttemptFlowFactory {
public:
    LevelAttemptFlowFactory(const LevelAttemptServices& services, RunningAttempt& running,
                            ILevelAttemptFlowFactoryRegistry& registry)
        : services_(services), running_(running) {
        registry.Register(*this);
    }

    bool SupportsContext(const LevelPlayingContext& context) const override {
        return !context.IsFlowContextAFullMatch("MiniGame");
    }
    std::unique_ptr<ILevelAttemptFlow> Create(const LevelPlayingContext&) override {
        return std::make_unique<LevelAttemptFlow>(services_, running_);
    }

private:
    const LevelAttemptServices services_;
    RunningAttempt& running_;
};
