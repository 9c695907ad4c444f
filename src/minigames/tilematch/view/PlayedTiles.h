// A level that is being played. The scene shows it, and commands can still use it after the scene
// has been destroyed.
#pragma once
#include "AudioService.h"
#include "minigames/tilematch/GameplayContext.h"
#include "minigames/tilematch/TileMatchLevel.h"

namespace tiles {
struct PlayedTiles {
    PlayedTiles(TileMatchLevel played, const TileMatchGameConfig& gameConfig,
                const SoundManager& sounds)
        : level(std::move(played)),
          config(gameConfig),
          audioService(gameAssets, sounds),
          context(level, config, audioService) {}

    // Add this to a position in the level's file to get the position on the table.
    Vector2 Shift() const { return Vector2{config.LevelPosX, config.LevelPosY} - level.Middle(); }

    const TileMatchLevel level;
    const TileMatchGameConfig config;
    GameDataAsset gameAssets;
    AudioService audioService;
    GameplayContext context;
};

// Pictures are made for a phone that is 1080 units wide, which is 10 units in the rules.
constexpr float picturesPerUnit = 108;
constexpr Vector2 ToPictures(Vector2 place) { return place * picturesPerUnit; }
}  // namespace tiles
