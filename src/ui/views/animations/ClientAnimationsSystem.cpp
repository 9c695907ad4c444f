/*
 * Pairs each animation component with the logic that plays it, in one table that is read twice.
 * RegisterClasses registers the component classes under their names, and the constructor gives the
 * registry a new logic object for each row. A row in kinds is therefore enough for both, and
 * neither can miss an animation that the other knows.
 */
#include "ClientAnimationsSystem.h"

#include "CanvasGroupAnimation.h"
#include "PlayVellumAnimation.h"
#include "PropAnimations.h"
#include "WaitForParticleEffect.h"
#include "WaitInvoker.h"
#include "WidgetColorAnimation.h"
#include "WidgetFaders.h"
#include "WidgetScaleFromCenter.h"
#include "WidgetScalerAnimation.h"
#include "WidgetTranslateOffScreenAnimation.h"
#include "engine/node/component_classes.h"

namespace {
// One row of the table. Plain function pointers hide the types of the animation and its logic, so
// rows for different classes fit into one constexpr array.
struct Kind {
    const char* name;
    void (*registerClass)(const char* name);
    std::unique_ptr<ISceneObjectAnimationLogic> (*makeLogic)();
};

// Makes a row from a pair of types. The lambda captures nothing, so it converts to a function
// pointer. Its return type is spelled out because make_unique gives a pointer to Logic, and the
// function pointer needs one to the interface.
template <class Animation, class Logic> constexpr Kind KindOf(const char* name) {
    return {
        name, RegisterComponent<Animation>,
        []() -> std::unique_ptr<ISceneObjectAnimationLogic> { return std::make_unique<Logic>(); }};
}

// To add an animation, write it in a file of its own and list it here.
constexpr Kind kinds[] = {
    KindOf<WidgetColorAnimation, WidgetColorAnimationLogic>("WidgetColorAnimation"),
    KindOf<WidgetScalerAnimation, WidgetScalerAnimationLogic>("WidgetScalerAnimation"),
    KindOf<WidgetScaleFromCenter, WidgetScaleFromCenterLogic>("WidgetScaleFromCenter"),
    KindOf<PropAnimationBounce, PropAnimationBounceLogic>("PropAnimationBounce"),
    KindOf<PropAnimationLightColor, PropAnimationLightColorLogic>("PropAnimationLightColor"),
    KindOf<WidgetTranslateOffScreenAnimation, WidgetTranslateOffScreenAnimationLogic>(
        "WidgetTranslateOffScreenAnimation"),
    KindOf<WaitForParticleEffect, WaitForParticleEffectLogic>("WaitForParticleEffect"),
    KindOf<WaitInvoker, WaitInvokerLogic>("WaitInvoker"),
    KindOf<PlayVellumAnimation, PlayVellumAnimationLogic>("PlayVellumAnimation"),
    KindOf<WidgetCanvasGroupFader, WidgetCanvasGroupFaderLogic>("WidgetCanvasGroupFader"),
    KindOf<WidgetSkeldaFader, WidgetSkeldaFaderLogic>("WidgetSkeldaFader"),
    KindOf<CanvasGroupAnimation, CanvasGroupAnimationLogic>("CanvasGroupAnimation"),
};
}  // namespace

// The logic objects are handed over as unique pointers, so this system keeps nothing itself.
ClientAnimationsSystem::ClientAnimationsSystem(ISceneObjectAnimationLogicRegistry& logics) {
    for (const Kind& kind : kinds) logics.RegisterLogic(kind.makeLogic());
}

// Static, as it needs no registry: the classes can be registered before a system exists.
void ClientAnimationsSystem::RegisterClasses() {
    for (const Kind& kind : kinds) kind.registerClass(kind.name);
}
