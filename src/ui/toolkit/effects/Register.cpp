/*
 * Registers the toolkit's effect, follower and sizing components with the engine, each under a
 * string equal to its class name. The names are plain strings, so renaming a class doesn't rename
 * its entry here.
 */
#include "Effects.h"
#include "Followers.h"
#include "engine/node/component_classes.h"

void RegisterToolkitEffects() {
    RegisterComponent<ColorPulsator>("ColorPulsator");
    RegisterComponent<DizzyStars>("DizzyStars");
    RegisterComponent<UVScroller>("UVScroller");
    RegisterComponent<ScrollingUVs_Layers>("ScrollingUVs_Layers");
    RegisterComponent<UIClipAreaTempRenderTarget>("UIClipAreaTempRenderTarget");
    RegisterComponent<UICameraWidgetFollower>("UICameraWidgetFollower");
    RegisterComponent<UISizeModifier>("UISizeModifier");
    RegisterComponent<UIElementTransformFollower>("UIElementTransformFollower");
    RegisterComponent<UIKeepAspectLayout>("UIKeepAspectLayout");
}
