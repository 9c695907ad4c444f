// What happens when a dream is won: a view controller grants the reward, shows it, and decides
// where the player goes next.
#pragma once
#include "level/end/LevelCompletedViewController.h"
#include "level/session/ICompletedLevelFlow.h"

struct IVideoMatchLevels;

struct IVideoMatchLevelCompletedViewController {
    virtual ~IVideoMatchLevelCompletedViewController() = default;
    virtual void HandleRewards() = 0;  // in the frame in which the level is won
    virtual Routine Run(ILevelCompletedSequencesFactory& sequencesFactory,
                        const LevelPlayingContext& context,
                        EnumeratorResult<LevelEndAction> result) = 0;
};

struct IVideoMatchLevelCompletedViewControllerFactory {
    virtual ~IVideoMatchLevelCompletedViewControllerFactory() = default;
    virtual bool SupportsId(const std::string& id) const = 0;
    virtual std::unique_ptr<IVideoMatchLevelCompletedViewController> Create(
        const LevelPlayingContext& context, const std::string& id) = 0;
};

struct IVideoMatchLevelCompletedViewControllerFactoryRegister {
    virtual ~IVideoMatchLevelCompletedViewControllerFactoryRegister() = default;
    virtual void Register(IVideoMatchLevelCompletedViewControllerFactory& factory) = 0;
};

// The first factory that supports a dream's id creates its view controller.
class VideoMatchLevelCompletedViewControllerFactory final
    : public IVideoMatchLevelCompletedViewControllerFactoryRegister {
public:
    void Register(IVideoMatchLevelCompletedViewControllerFactory& factory) override {
        factories_.push_back(&factory);
    }
    std::unique_ptr<IVideoMatchLevelCompletedViewController> Create(
        const LevelPlayingContext& context, const std::string& id) const;

private:
    std::vector<IVideoMatchLevelCompletedViewControllerFactory*> factories_;
};

class VideoMatchLevelCompletedFlow final : public ICompletedLevelFlow {
public:
    VideoMatchLevelCompletedFlow(
        std::string id, ILevelCompletedSequencesFactory& completedSequencesFactory,
        const VideoMatchLevelCompletedViewControllerFactory& viewControllerFactory)
        : id_(std::move(id)),
          completedSequencesFactory_(completedSequencesFactory),
          viewControllerFactory_(viewControllerFactory) {}

    void GiveRewards(const LevelPlayingContext& context) override;
    Routine Run(LevelPlayingContext context, ILevelSessionDataWriter& dataWriter,
                ILevelAttemptViewController& levelAttemptViewController) override {
        return Show(std::move(context), &dataWriter, &levelAttemptViewController);
    }

private:
    Routine Show(LevelPlayingContext context, ILevelSessionDataWriter* dataWriter,
                 ILevelAttemptViewController* levelAttemptViewController);

    const std::string id_;  // kept, because winning clears AvailableLevelId()
    ILevelCompletedSequencesFactory& completedSequencesFactory_;
    const VideoMatchLevelCompletedViewControllerFactory& viewControllerFactory_;
    std::unique_ptr<IVideoMatchLevelCompletedViewController> viewController_;
};

class VideoMatchLevelCompletedFlowFactory final : public ILevelCompletedFlowFactory {
public:
    VideoMatchLevelCompletedFlowFactory(
        const IVideoMatchLevels& levels, ILevelCompletedSequencesFactory& completedSequencesFactory,
        const VideoMatchLevelCompletedViewControllerFactory& viewControllerFactory)
        : levels_(levels),
          completedSequencesFactory_(completedSequencesFactory),
          viewControllerFactory_(viewControllerFactory) {}
    bool SupportsContext(const LevelPlayingContext& context) const override {
        return FlowContextMatching::IsNightmareLevel(context);
    }
    std::unique_ptr<ICompletedLevelFlow> Create(const LevelPlayingContext&) override;

private:
    const IVideoMatchLevels& levels_;
    ILevelCompletedSequencesFactory& completedSequencesFactory_;
    const VideoMatchLevelCompletedViewControllerFactory& viewControllerFactory_;
};
