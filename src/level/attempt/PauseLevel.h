// The pause view of a level, and the dialog that asks whether to give up.
#pragma once
#include "IPauseLevelViewController.h"

struct IConsequences;
struct IViewPresentation;

enum class AbandonLevelAction { Undefined, Abandon, KeepPlaying };

struct IAbandonLevelViewController {
    virtual ~IAbandonLevelViewController() = default;
    virtual AbandonLevelAction EndState() const = 0;
    virtual Routine Run(LevelPlayState& playState,
                        IVisualGameboardFacade& visualGameboardFacade) = 0;
};

struct IAbandonLevelViewControllerFactory {
    virtual ~IAbandonLevelViewControllerFactory() = default;
    virtual std::unique_ptr<IAbandonLevelViewController> Create() = 0;
};

// If the player has nothing to lose, the level is given up without asking.
class AbandonLevelViewControllerFactory : public IAbandonLevelViewControllerFactory {
public:
    AbandonLevelViewControllerFactory(IViewPresentation& viewPresentation,
                                      IConsequences& consequences)
        : viewPresentation_(viewPresentation), consequences_(consequences) {}
    std::unique_ptr<IAbandonLevelViewController> Create() override;

private:
    IViewPresentation& viewPresentation_;
    IConsequences& consequences_;
};

class PauseLevelViewControllerFactory : public IPauseLevelViewControllerFactory {
public:
    PauseLevelViewControllerFactory(
        IAbandonLevelViewControllerFactory& abandonLevelViewControllerFactory,
        IViewPresentation& viewPresentation)
        : abandonLevelViewControllerFactory_(abandonLevelViewControllerFactory),
          viewPresentation_(viewPresentation) {}
    std::unique_ptr<IPauseLevelViewController> Create() override;

private:
    IAbandonLevelViewControllerFactory& abandonLevelViewControllerFactory_;
    IViewPresentation& viewPresentation_;
};
