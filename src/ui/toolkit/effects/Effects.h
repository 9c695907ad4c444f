// Small animated effects for toolkit screens.
#pragma once
#include "engine/draw/cameras/camera.h"
#include "ui/toolkit/elements/UIAsset.h"
#include "ui/toolkit/widgets/UISprite.h"

class TextureImage;
class UITextureQuad;

// Keeps fading the widget's colour to another one and back.
class ColorPulsator : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    // speed: cycles per second; bias: exponent; phase: part of a cycle
    float speed_ = 1, bias_ = 1, phase_ = 0, elapsed_ = 0;
    Colour colorA_, colorB_{1, 1, 1, 0}, startColor_;
    Ref<UIWidget> widget_;
};

// Sprites that circle around an element.
class DizzyStars : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override { Initialize(); }
    void OnUpdate() override;
    void Initialize();

private:
    float speed_ = 1;  // radians per second
    std::string spriteName_;
    UIAsset<UIAtlas> atlas_;
    int numStars_ = 5;
    float spriteSize_ = 50;
    std::vector<Ref<UISprite>> sprites_;
};

// Scrolls the repeating texture of a quad.
class UVScroller : public Component {
public:
    void Members(MemberList& m) override { m("scrollSpeed", scrollSpeed_); }
    void OnUpdate() override;

private:
    Vector2 scrollSpeed_, scrollOffset_;  // 1 is the texture's size
};

// Scrolls a picture on a canvas.
class ScrollingUVs_Layers : public Component {
public:
    void Members(MemberList& m) override { m("uvAnimationRate", uvAnimationRate_); }
    void OnEndOfFrame() override;

private:
    Vector2 uvAnimationRate_{1, 0}, uvOffset_;
};

// Draws some nodes with another camera, and shows the result in the quad on its own node.
class UIClipAreaTempRenderTarget : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;
    void OnDestroyed() override;

private:
    void FitCamera(UITextureQuad& quad);
    void LetTouchesThrough() const;

    Ref<Camera> clipAreaCamera_;
    int layerToRenderTo_ = 0;
    std::vector<Ref<Node>> cameraObjects_;
    std::shared_ptr<Target> tempRenderTexture_;
};
