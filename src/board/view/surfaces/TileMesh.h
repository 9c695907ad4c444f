// Draws cells as one surface with a common edge: honey, hints, the board's own background. Its
// sheet has a picture for each way in which four cells can meet.
#pragma once
#include "MeshHelper.h"
#include "board/model/Coord.h"
#include "engine/draw/cameras/visible.h"
#include "engine/draw/material.h"
#include "engine/node/component.h"

#include <optional>
#include <span>

class TileMesh : public Component, public IVisible {
public:
    enum class RevealMode { FromCentre, LeftToRight, RightToLeft };

    // A cell that is still appearing. It is drawn as a growing tile, and doesn't join its
    // neighbours yet.
    struct GrowingCell {
        Coord at;
        float amount;  // 1: complete
    };

    struct BuildOptions {
        std::optional<std::vector<GrowingCell>> growing = {};  // set this if edgeBlend is below 1
        bool drawEdges = true;
        float edgeBlend = 1;  // below 1, the tiles show through the corner pieces
        RevealMode revealMode = RevealMode::FromCentre;
        // If set, the surface has no edges of its own. It's cut off only where these cells have
        // round corners.
        std::span<const Coord> outline = {};
    };

    void Members(MemberList& m) override;
    void Build(std::vector<Coord> occupants, const BuildOptions& options);
    void Build(std::vector<Coord> occupants) { Build(std::move(occupants), BuildOptions()); }
    void Clear() { mesh_.quads.clear(); }
    void Draw(DrawList& list) override;
    Sorting GetSorting() const override { return {0, order_}; }

    const Picture* sheet = nullptr;
    Colour tint;
    SharedMaterial material;  // null: the default one

    const MeshHelper& Mesh() const { return mesh_; }

private:
    struct BuildState;
    void AddTile(const BuildState& state, Coord at);
    void AddTiles(const BuildState& state);
    void AddIntersections(const BuildState& state);
    void AddInsideOutline(const BuildState& state);
    Rect PictureFor(int cellsAround) const;
    MeshHelper Deform() const;

    int order_ = 0;
    float sampleMargin_ = 0;  // around each picture, relative to the sheet
    // Moves the surface sideways, in waves. The factor is in cells.
    float wobbleFactor_ = 0, wobbleSpeed_ = 0, wobbleSpread_ = 1;
    MeshHelper mesh_;
};
