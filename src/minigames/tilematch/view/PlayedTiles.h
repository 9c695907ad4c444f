// A level in play: the scene shows it, and commands can ask for it when that has gone.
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

    // From the places in the level's file to those on the table.
    Vector2 Shift() const { return Vector2{config.LevelPosX, config.LevelPosY} - level.Middle(); }

    const TileMatchLevel level;
    const TileMatchGameConfig config;
    GameDataAsset gameAssets;
    AudioService audioService;
    GameplayContext context;
};

// Pictures are made for a phone 1080 units wide, on which 10 of the rules' units have room.
constexpr float picturesPerUnit = 108;
constexpr Vector2 ToPictures(Vector2 place) { return place * picturesPerUnit; }
}  // namespace tiles
