// Draws the water on a board: as separate balls, or as a liquid with a surface.
#pragma once
#include "ShownWater.h"
#include "board/model/Coord.h"
#include "engine/draw/cameras/visible.h"
#include "engine/draw/material.h"
#include "engine/draw/picture.h"
#include "engine/draw/texture.h"
#include "engine/node/component.h"
#include "foundation/values/rect.h"

struct WaterPicture {
    const std::vector<ShownDrop>& drops;
    const std::vector<Coord>& solidCells;  // with those around the board
    Rect area;                             // the visible part of the board, in cells
    float pixelsPerCell;                   // on the screen
};

class PhysicsSceneRenderer : public Component, public IVisible {
public:
    virtual void ApplyBaseRender(const WaterPicture& water) = 0;  // called before the cameras draw
    virtual void SetFade(float fade) = 0;
    virtual Colour ColourOf(const ShownDrop& drop) const = 0;
};

class SimplePhysicsRender : public PhysicsSceneRenderer {
public:
    void Members(MemberList& m) override;
    void ApplyBaseRender(const WaterPicture& water) override;
    void SetFade(float fade) override { fade_ = fade; }
    Colour ColourOf(const ShownDrop& drop) const override;
    void Draw(DrawList& list) override;

private:
    void AddDiscs(const WaterPicture& water);

    const Picture* particleSprite_ = nullptr;
    SharedTexture disc_;                      // used if there is no picture
    std::vector<Colour> particleColourPool_;  // each drop has one of them
    float fade_ = 1;
    std::vector<Vertex> corners_;
};

// Draws the drops offscreen as soft discs. Where enough of them overlap there is liquid, with foam
// at its edge.
class WaterRenderer : public PhysicsSceneRenderer {
public:
    static void AddShaders();

    WaterRenderer();
    void Members(MemberList& m) override;
    void ApplyBaseRender(const WaterPicture& water) override;
    void SetFade(float fade) override { waterMaterial->Set("_Fade", fade); }
    Colour ColourOf(const ShownDrop&) const override { return waterColor_; }
    void Draw(DrawList& list) override;

protected:
    explicit WaterRenderer(const char* shader);
    const std::shared_ptr<Material> waterMaterial;

private:
    void DrawDiscs(const WaterPicture& water, const Target& target);
    void RoundCorners(const WaterPicture& water);

    Colour waterColor_{0, 0, 1, 1}, foamColor_{1, 1, 1, 1};
    SharedTexture disc_, corner_;
    std::shared_ptr<Target> completeTexture_;
    Rect area_;
    std::vector<Vertex> corners_;
};

// Like WaterRenderer, but with slow clouds in the liquid.
class SlimeRenderer : public WaterRenderer {
public:
    SlimeRenderer();
    void OnFirstRun() override;
    void OnUpdate() override;
};
