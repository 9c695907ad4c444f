// Runs the sequences after a win in their view, one after another, and asks what comes next.
#pragma once
#include "ILevelCompletedSequence.h"
#include "LevelCompletedView.h"
#include "foundation/fibers/enumerator_result.h"

#include <deque>

class LastWonLevel;
struct ILevelFlowActiveTasksCounter;
struct IViewPresentation;

struct ILevelCompletedViewController {
    virtual ~ILevelCompletedViewController() = default;
    virtual Routine Run(ILevelCompletedSequencesFactory& sequencesFactory,
                        const LevelPlayingContext& context,
                        EnumeratorResult<LevelEndAction> result) = 0;
};

struct ILevelCompletedViewControllerFactory {
    virtual ~ILevelCompletedViewControllerFactory() = default;
    virtual std::unique_ptr<ILevelCompletedViewController> Create(
        const LevelPlayingContext& context) = 0;
};

struct LevelCompletedViewServices {
    IViewPresentation& viewPresentation;
    ILevelCompletedFlowPopups& levelCompletedFlowPopups;
    const IUnlimitedItemsService& unlimitedItems;
    const ILevelRewardsModifiersAffectedItemsReminder& affectedItems;
    IRewardIconFactory& rewardIcons;
    const ILevelFlowActiveTasksCounter& activeTasks;
    LastWonLevel& lastWonLevel;
};

class LevelCompletedViewController : public ViewElementsController<LevelCompletedViewElements>,
                                     public ILevelCompletedViewController {
public:
    explicit LevelCompletedViewController(const LevelCompletedViewServices& services)
        : services_(services) {}

    LevelCompletedViewWithSequences& GetView() override { return *view_; }
    Routine Run(ILevelCompletedSequencesFactory& sequencesFactory,
                const LevelPlayingContext& context,
                EnumeratorResult<LevelEndAction> result) override;

protected:
    virtual LevelCompletedView& CreateLevelCompletedView() {
        return CreateView<LevelCompletedView>(LevelCompletedView::path);
    }

private:
    using Sequences = std::vector<std::unique_ptr<ILevelCompletedSequence>>;

    void ShowView();
    Routine ShowSequences(ILevelCompletedSequencesFactory* sequencesFactory,
                          LevelPlayingContext context, EnumeratorResult<LevelEndAction> result);
    Routine RunSequences(EnumeratorResult<LevelEndAction> result);
    Routine ShowInputOptions(bool isLast);
    Routine WaitForInput(bool isLast, EnumeratorResult<LevelEndAction> result);
    Routine HideInputOptions(bool isLast, LevelEndAction chosen);

    const LevelCompletedViewServices services_;
    Ref<LevelCompletedView> view_;
    Connection rewardsAdded_;
    Sequences sequences_;
    std::deque<Fiber> buttonFibers_;
};

class LevelCompletedViewControllerFactory : public ILevelCompletedViewControllerFactory {
public:
    explicit LevelCompletedViewControllerFactory(const LevelCompletedViewServices& services)
        : services_(services) {}
    std::unique_ptr<ILevelCompletedViewController> Create(const LevelPlayingContext&) override {
        return std::make_unique<LevelCompletedViewController>(services_);
    }

private:
    const LevelCompletedViewServices services_;
};
