/*
 * Makes the rope classes available by name: the look through the container, and the bone animators
 * with their override as components.
 */
#include "PhysicsBoneAnimator.h"
#include "RopeLook.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterRopes(Container& c) { c.AddClass<RopeLook, ILooks>("RopeLook"); }

void RegisterRopeClasses() {
    RegisterComponent<EarringBoneAnimator>("EarringBoneAnimator");
    RegisterComponent<HandbagBoneAnimator>("HandbagBoneAnimator");
    RegisterComponent<PonytailBoneAnimator>("PonytailBoneAnimator");
    RegisterComponent<CharacterBoneOverride>("CharacterBoneOverride");
}
