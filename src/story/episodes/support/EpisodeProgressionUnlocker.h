// Sets how far the player is in the whole story.
#pragma once

struct Episode;
struct ICustomizablesUnlockerFactory;
struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct IStoryReloader;
struct ITaskTreeFactory;
struct IUserSettings;

struct IEpisodeProgressionUnlocker {
    virtual ~IEpisodeProgressionUnlocker() = default;
    // Completes this many episodes from the start, with all their tasks, and resets all others.
    // Special ones don't change, and the player stays in the current episode. The player's choices
    // are changed later, once the scenes are loaded.
    virtual void UnlockFromProgressionIndex(int progression) = 0;
};

class EpisodeProgressionUnlocker final : public IEpisodeProgressionUnlocker {
public:
    EpisodeProgressionUnlocker(IEpisodeModel& episodeModel,
                               const IEpisodeProgressionModel& episodeProgressionModel,
                               IUserSettings& userSettings, ITaskTreeFactory& taskTreeFactory,
                               ICustomizablesUnlockerFactory& customizablesUnlockerFactory,
                               IStoryReloader& storyReloader)
        : episodeModel_(episodeModel),
          episodeProgressionModel_(episodeProgressionModel),
          userSettings_(userSettings),
          taskTreeFactory_(taskTreeFactory),
          customizablesUnlockerFactory_(customizablesUnlockerFactory),
          storyReloader_(storyReloader) {}
    void UnlockFromProgressionIndex(int progression) override;

private:
    void Set(const Episode& episode, bool isComplete);

    IEpisodeModel& episodeModel_;
    const IEpisodeProgressionModel& episodeProgressionModel_;
    IUserSettings& userSettings_;
    ITaskTreeFactory& taskTreeFactory_;
    ICustomizablesUnlockerFactory& customizablesUnlockerFactory_;
    IStoryReloader& storyReloader_;
};
