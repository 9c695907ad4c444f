// How water, beads, foam or jam behaves. Lengths are in cells, times in seconds.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "board/level/PhysicsLevelFeatureData.h"

struct PhysicsThemeSetup {
    bool waterBlocksPieceGravity = true;
    float waterSpawnPointRate = 500;  // drops a second from each tap and pipe
    int startingWaterPerPiece = 20;
    int maxWaterParticles = 1200;  // at this number, taps and pipes stop
    float waterParticleSizeMin = 0.3f, waterParticleSizeMax = 0.3f;  // diameter

    // Forces. The first two act in the middle of a hit, pusherForce in cells with a pusher.
    float powerExplosionMaxForce = 3000, neighborHitExplosionMaxForce = 0;
    float pusherForce = 200;
    float particleBaseMass = 40;  // multiplied by the drop's size
    float particleGravityScale = 2;

    // Pieces can fall into cells with a little water after it has given way. The bigger the
    // difference between pieceCrushWaterPower and particleCrushResistance, the faster that happens.
    bool enablePiecesCrushingWater = true;
    int minWaterBeforeCrush = 4;  // with more drops than this, water never gives way
    float particleCrushResistance = 1.5f, pieceCrushWaterPower = 2;
    float minVelocityToResistCrush = 0.3f;
    bool allowUpwardsDisplacement = false;

    // How long nothing falls into a cell that was cleared next to water, so that water flows in
    // first.
    float neighbourMatchBlockGravityDuration = 1.5f;

    void Members(MemberList& m);
};

struct PhysicsSettings final : SettingsBlock {
    PhysicsThemeSetup waterSetup, ballsSetup, foamSetup, slimeSetup;

    const PhysicsThemeSetup& GetThemeData(PhysicsTheme theme) const;  // throws if it's unknown
    void Members(MemberList& m) override;
};
