// The steps of a level session that are different for dreams.
#pragma once
#include "VideoMatchLevelCompletedFlow.h"
#include "VideoMatchLevelPlayButton.h"
#include "VideoMatchLevelPrePlay.h"
#include "level/next/ILevelAttemptProgressionWriter.h"
#include "level/start/IPreAttemptRunner.h"

// Dreams begin without extra moves and boosters.
struct VideoMatchLevelPreAttemptRunnerFactory final : IPreAttemptRunnerFactory {
    // Looks at the context of the level, not at which dream is due.
    bool IsValid(const ILevelInfo& playFlowInfo) const override;
    // The level is ignored, since the runner has no state and does the same for each dream.
    std::unique_ptr<IPreAttemptRunner> Create(const ILevelInfo& playFlowInfo) override;
};

// Winning a dream doesn't change the main progress.
class VideoMatchLevelsProgressionWriter final : public ILevelAttemptProgressionWriter {
public:
    // Keeps references, so both objects must outlive the writer.
    VideoMatchLevelsProgressionWriter(const IVideoMatchLevels& levels,
                                      IVideoMatchLevelsEventsInvoker& events)
        : levels_(levels), events_(events) {}
    // Does nothing for other levels. For a dream it raises the completed event, and the listeners
    // record the result.
    void ChangeProgressionOnLevelCompleted(const ILevelInfo& level) override;

private:
    const IVideoMatchLevels& levels_;
    IVideoMatchLevelsEventsInvoker& events_;
};

// Needed just during the constructor of VideoMatchLevelSteps, which doesn't keep it.
struct VideoMatchLevelStepsRegistries {
    IPreAttemptRunnerFactoryRegistry& runners;
    ILevelCompletedFlowFactoryRegistry& completedFlows;
    ILevelFlowPreAttemptFactoryRegistry& preAttempts;
    IPlayButtonContextAssetsRegister& playButtons;
    ILevelAttemptProgressionWriterRegistry& progressionWriters;
};

// Owns the steps that it registers, one for each registry.
struct VideoMatchLevelSteps {
    VideoMatchLevelSteps(const VideoMatchLevelPrePlayServices& services,
                         ILevelCompletedSequencesFactory& completedSequencesFactory,
                         const VideoMatchLevelStepsRegistries& registries);

    // Must stay declared before completedFlows_, which receives it in its constructor. Members are
    // built in the order of declaration, whatever the order in the initializer list.
    VideoMatchLevelCompletedViewControllerFactory completedControllerRegister;

private:
    VideoMatchLevelPreAttemptRunnerFactory runners_;
    VideoMatchLevelCompletedFlowFactory completedFlows_;
    // Holds its own copy of the services and passes it on to each controller that it creates.
    VideoMatchLevelPrePlayViewControllerFactory preAttempts_;
    VideoMatchLevelPlayButtonCreator playButtons_;
    VideoMatchLevelsProgressionWriter progressionWriter_;
};
