// How each of the things that flow behaves. Lengths are cells, times are seconds.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "board/level/PhysicsLevelFeatureData.h"

struct PhysicsThemeSetup {
    bool waterBlocksPieceGravity = true;
    float waterSpawnPointRate = 500;  // drops a second, from taps and out of pipes
    int startingWaterPerPiece = 20;
    int maxWaterParticles = 1200;  // with as many nothing more comes out of taps and pipes
    float waterParticleSizeMin = 0.3f, waterParticleSizeMax = 0.3f;  // across

    // Pushes: at the middle of a hit, and in the cells that push all the time.
    float powerExplosionMaxForce = 3000, neighborHitExplosionMaxForce = 0;
    float pusherForce = 200;
    float particleBaseMass = 40;  // times its size
    float particleGravityScale = 2;

    // Pieces fall into cells with a little water once it has given way. How fast that goes hangs on
    // the difference of both powers.
    bool enablePiecesCrushingWater = true;
    int minWaterBeforeCrush = 4;  // more never gives way
    float particleCrushResistance = 1.5f, pieceCrushWaterPower = 2;
    float minVelocityToResistCrush = 0.3f;
    bool allowUpwardsDisplacement = false;

    // Nothing falls into a cell that was cleared beside water for as long: it flows in first.
    float neighbourMatchBlockGravityDuration = 1.5f;

    void Members(MemberList& m);
};

struct PhysicsSettings final : SettingsBlock {
    PhysicsThemeSetup waterSetup, ballsSetup, foamSetup, slimeSetup;

    const PhysicsThemeSetup& GetThemeData(
        PhysicsTheme theme) const;  // fails for one that nobody knows
    void Members(MemberList& m) override;
};
