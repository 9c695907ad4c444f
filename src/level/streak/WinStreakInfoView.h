// Explains the streak, and shows the player's tier. Opens when its button is pressed, and by itself
// the first time that the streak is available or about to be.
#pragma once
#include "IWinStreak.h"
#include "engine/canvas/image.h"
#include "engine/motion/figure.h"
#include "foundation/fibers/fiber.h"
#include "level/end/ILevelCompletedSequence.h"
#include "ui/views/stack/GenericView.h"

class Text;
struct IUserSettings;
struct IViewPresentation;
struct IViewStack;

struct WinStreakInfoViewTier {
    int tier = 0;
    Ref<Node> snoffleAnchor, checkmark;  // the figure's place, and a mark for the current tier
    Ref<Image> backgroundBasket;
    Ref<Figure> skelda;

    void Members(MemberList& m);
};

class WinStreakInfoView : public GenericView, public IInjectWinStreak {
public:
    static constexpr auto path = "WinStreak/WinStreakInfoView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Inject(IWinStreak& winStreak, IWinStreakAvailability& winStreakAvailability) override;
    void Initialize(bool showBackgroundImage) { backgroundImage_->SetActive(showBackgroundImage); }
    void SetCurrentTier(int tier);

    Event<> TappedToCloseView, TappedToPurchase;

private:
    Ref<Node> backgroundImage_, snoffle_;
    std::vector<WinStreakInfoViewTier> tiers_;
    Ref<Text> message_;
};

// ---------------------------------------------------------------- showing the view
enum class StreakTier { Current, Last };  // the last tier is at stake during a level
enum class StreakBackground { None, Gameboard };

struct IWinStreakInfoViewController {
    virtual ~IWinStreakInfoViewController() = default;
    virtual Routine ShowView(StreakTier tier, StreakBackground background) = 0;
};

struct IWinStreakInfoViewControllerFactory {
    virtual ~IWinStreakInfoViewControllerFactory() = default;
    virtual std::unique_ptr<IWinStreakInfoViewController> Create() = 0;
};

class WinStreakInfoViewController : public IWinStreakInfoViewController {
public:
    WinStreakInfoViewController(const IWinStreak& winStreak, IViewPresentation& viewPresentation)
        : winStreak_(winStreak), viewPresentation_(viewPresentation) {}
    Routine ShowView(StreakTier tier, StreakBackground background) override;

private:
    static Routine Show(IViewPresentation* presentation, int tier, StreakBackground background);

    const IWinStreak& winStreak_;
    IViewPresentation& viewPresentation_;
};

class WinStreakInfoViewControllerFactory : public IWinStreakInfoViewControllerFactory {
public:
    WinStreakInfoViewControllerFactory(const IWinStreak& winStreak,
                                       IViewPresentation& viewPresentation)
        : winStreak_(winStreak), viewPresentation_(viewPresentation) {}
    std::unique_ptr<IWinStreakInfoViewController> Create() override {
        return std::make_unique<WinStreakInfoViewController>(winStreak_, viewPresentation_);
    }

private:
    const IWinStreak& winStreak_;
    IViewPresentation& viewPresentation_;
};

// ---------------------------------------------------------------- opening by itself
class WinStreakInfoViewFlow {
public:
    WinStreakInfoViewFlow(const IWinStreakAvailability& winStreakAvailability,
                          const IWinStreak& winStreak,
                          IWinStreakInfoViewControllerFactory& viewControllerFactory,
                          const IViewStack& viewStack, IUserSettings& userSettings)
        : winStreakAvailability_(winStreakAvailability),
          winStreak_(winStreak),
          viewControllerFactory_(viewControllerFactory),
          viewStack_(viewStack),
          userSettings_(userSettings) {}
    Routine Run(StreakBackground background);

private:
    const IWinStreakAvailability& winStreakAvailability_;
    const IWinStreak& winStreak_;
    IWinStreakInfoViewControllerFactory& viewControllerFactory_;
    const IViewStack& viewStack_;
    IUserSettings& userSettings_;
};

class LevelCompletedFlowPopups : public ILevelCompletedFlowPopups {
public:
    explicit LevelCompletedFlowPopups(WinStreakInfoViewFlow& winStreakInfoViewFlow)
        : winStreakInfoViewFlow_(winStreakInfoViewFlow) {}
    Routine ShowAnyRequiredPopups() override {
        return winStreakInfoViewFlow_.Run(StreakBackground::Gameboard);
    }

private:
    WinStreakInfoViewFlow& winStreakInfoViewFlow_;
};

struct IInjectWinStreakIntroduction {
    virtual ~IInjectWinStreakIntroduction() = default;
    virtual void Inject(WinStreakInfoViewFlow& flow) = 0;
};

// Put this next to a bar of the streak: runs WinStreakInfoViewFlow, which opens the view the first
// time.
class WinStreakIntroduction : public Component, public IInjectWinStreakIntroduction {
public:
    void Inject(WinStreakInfoViewFlow& flow) override {
        fiber_.Start(flow.Run(StreakBackground::None));
    }
    void OnUpdate() override { fiber_.Step(); }

private:
    Fiber fiber_{FiberBucket::Manual};
};

// ---------------------------------------------------------------- opening with a button
struct IInjectWinStreakInfo {
    virtual ~IInjectWinStreakInfo() = default;
    virtual void Inject(IWinStreakInfoViewControllerFactory& factory) = 0;
};

class WinStreakInfoButton : public Component, public IInjectWinStreakInfo {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override { fiber_.Step(); }
    void Inject(IWinStreakInfoViewControllerFactory& factory) override {
        viewControllerFactory_ = &factory;
    }

private:
    void ShowInfo();

    bool showLastTier_ = false, showBackground_ = false;
    IWinStreakInfoViewControllerFactory* viewControllerFactory_ = nullptr;
    Fiber fiber_{FiberBucket::Manual};
};
