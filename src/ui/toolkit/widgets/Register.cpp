/*
 * Registers toolkit widgets and their modifiers as components under text names that equal their
 * class names. The names are plain strings, so renaming a class doesn't change its registered
 * name.
 */
#include "Modifiers.h"
#include "TextureQuads.h"
#include "UIFilledSprite.h"
#include "UIGradient.h"
#include "UIRoundedRect.h"
#include "UISpriteAnimation.h"
#include "UITiledSprite.h"
#include "engine/node/component_classes.h"

void RegisterToolkitWidgetClasses() {
    RegisterComponent<UIAtlas>("UIAtlas");
    RegisterComponent<UISprite>("UISprite");
    RegisterComponent<UITaperedSprite>("UITaperedSprite");
    RegisterComponent<UIFilledSprite>("UIFilledSprite");
    RegisterComponent<UITiledSprite>("UITiledSprite");
    RegisterComponent<UISpriteAnimation>("UISpriteAnimation");
    RegisterComponent<UITextureQuad>("UITextureQuad");
    RegisterComponent<UIResourceQuad>("UIResourceQuad");
    RegisterComponent<UIBytesQuad>("UIBytesQuad");
    RegisterComponent<UIRoundedRect>("UIRoundedRect");
    RegisterComponent<UIGradient>("UIGradient");
    // Modifiers are registered like widgets, since they are components too and sit on the node of
    // the widget whose mesh they change.
    RegisterComponent<UICurveModifier>("UICurveModifier");
    RegisterComponent<UIDissolveModifier>("UIDissolveModifier");
    RegisterComponent<UIFillModifier>("UIFillModifier");
    RegisterComponent<UIShadowModifier>("UIShadowModifier");
    RegisterComponent<UITaperModifier>("UITaperModifier");
}
