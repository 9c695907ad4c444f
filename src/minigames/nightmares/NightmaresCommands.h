// Developer commands for dreams.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

class Commands;
class VideoMatchLevels;
class VideoMatchLevelsAssets;
class VideoMatchLevelsDownloader;
struct IAvailableLevelPlayingContext;
struct IVideoMatchLevelsDatabaseLoader;

struct NightmaresCommandsServices {
    Commands& commands;
    VideoMatchLevels& levels;
    VideoMatchLevelsAssets& assets;
    VideoMatchLevelsDownloader& downloader;
    IVideoMatchLevelsDatabaseLoader& database;
    IAvailableLevelPlayingContext& nextLevel;
};

class NightmaresCommands {
public:
    explicit NightmaresCommands(const NightmaresCommandsServices& services);

private:
    void Print() const;
    void Enable(bool enabled) const;
    Routine Dream(std::string id) const;

    const NightmaresCommandsServices services_;
};
