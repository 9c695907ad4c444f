// The view before a dream, unless its rules turn that off.
#pragma once
#include "VideoMatchLevelsEvents.h"
#include "level/session/ILevelFlowPreAttempt.h"

struct ILevelCompletedRewards;
struct IViewPresentation;

// A bundle of references. Copying it is cheap, but the objects behind it must outlive every copy.
struct VideoMatchLevelPrePlayServices {
    IViewPresentation& viewPresentation;
    IVideoMatchLevels& levels;
    IVideoMatchLevelsEventsInvoker& events;
    IVideoMatchLevelsAssets& assets;
    const ILevelCompletedRewards& levelRewards;
};

class VideoMatchLevelPrePlayViewController final : public ILevelFlowPreAttempt {
public:
    // A dream should already be chosen at this point. The id is read first and isn't read again,
    // so an empty one would stay empty even if ShouldShowPreGameView then chose a dream.
    explicit VideoMatchLevelPrePlayViewController(const VideoMatchLevelPrePlayServices& services)
        : services_(services),
          id_(services.levels.AvailableLevelId()),
          showPregameView_(services.levels.ShouldShowPreGameView()) {}

    Routine Run(PreAttemptData&, ILevelSessionDataWriter& sessionData,
                EnumeratorResult<bool> wasAbandoned) override {
        // The routine keeps this pointer across its waits, so the session data and this controller
        // must live until it ends.
        return AskToPlay(&sessionData, std::move(wasAbandoned));
    }

private:
    Routine AskToPlay(ILevelSessionDataWriter* sessionData, EnumeratorResult<bool> wasAbandoned);
    // Leaves view null if the rules turn the view off, even when isWhole is true.
    Routine LoadAll(EnumeratorResult<Node*> view, EnumeratorResult<bool> isWhole);
    Routine Show(Node* original, EnumeratorResult<bool> wasAbandoned);

    const VideoMatchLevelPrePlayServices services_;
    const std::string id_;  // stays the same if another dream becomes due
    const bool showPregameView_;
};

class VideoMatchLevelPrePlayViewControllerFactory final : public ILevelFlowPreAttemptFactory {
public:
    explicit VideoMatchLevelPrePlayViewControllerFactory(
        const VideoMatchLevelPrePlayServices& services)
        : services_(services) {}
    bool SupportsContext(const LevelPlayingContext& context) const override;
    // Makes a new controller for each attempt, so the id and the view rule are read afresh.
    std::unique_ptr<ILevelFlowPreAttempt> Create(const LevelPlayingContext&) override {
        return std::make_unique<VideoMatchLevelPrePlayViewController>(services_);
    }

private:
    const VideoMatchLevelPrePlayServices services_;
};
