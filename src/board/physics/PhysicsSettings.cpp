/*
 * Binds each field of the physics settings to the name it has in the settings data, with limits
 * for most numbers, and picks the setup that belongs to a theme. All four themes share one struct,
 * so a field listed here is available to water, beads, foam and jam alike.
 */
#include "PhysicsSettings.h"

#include <stdexcept>

void PhysicsThemeSetup::Members(MemberList& m) {
    m("waterBlocksPieceGravity", waterBlocksPieceGravity);
    m("waterSpawnPointRate", waterSpawnPointRate, Between(1, 3000));
    m("startingWaterPerPiece", startingWaterPerPiece, Between(1, 500));
    m("maxWaterParticles", maxWaterParticles, Between(1, 5000));
    m("waterParticleSizeMin", waterParticleSizeMin, Between(0.1, 1));
    m("waterParticleSizeMax", waterParticleSizeMax, Between(0.1, 1));
    m("powerExplosionMaxForce", powerExplosionMaxForce, Between(0, 5000));
    m("neighborHitExplosionMaxForce", neighborHitExplosionMaxForce, Between(0, 5000));
    m("pusherForce", pusherForce, Between(0, 5000));
    m("particleBaseMass", particleBaseMass, Between(0.01, 1000));
    m("particleGravityScale", particleGravityScale, Between(0, 10));
    m("enablePiecesCrushingWater", enablePiecesCrushingWater);
    // Zero is allowed because WaterCells::NextResistance then skips the division by this number,
    // and a single drop is already enough for full resistance.
    m("minWaterBeforeCrush", minWaterBeforeCrush, AtLeast(0));
    m("particleCrushResistance", particleCrushResistance);
    m("pieceCrushWaterPower", pieceCrushWaterPower);
    m("minVelocityToResistCrush", minVelocityToResistCrush, Between(0, 10));
    m("allowUpwardsDisplacement", allowUpwardsDisplacement);
    m("neighbourMatchBlockGravityDuration", neighbourMatchBlockGravityDuration, Between(0, 10));
}

// Returns a reference into this object. PhysicsSystem keeps its address, so the settings must
// outlive the board's system.
const PhysicsThemeSetup& PhysicsSettings::GetThemeData(PhysicsTheme theme) const {
    switch (theme) {
        case PhysicsTheme::ColouredBalls: return ballsSetup;
        case PhysicsTheme::Water: return waterSetup;
        case PhysicsTheme::Foam: return foamSetup;
        case PhysicsTheme::Slime: return slimeSetup;
    }
    // Reached when the enum holds a number without an enumerator, which a cast can produce.
    throw std::logic_error("Unknown physics theme " + std::to_string(int(theme)));
}

void PhysicsSettings::Members(MemberList& m) {
    m("waterSetup", waterSetup);
    m("ballsSetup", ballsSetup);
    m("foamSetup", foamSetup);
    m("slimeSetup", slimeSetup);
}
