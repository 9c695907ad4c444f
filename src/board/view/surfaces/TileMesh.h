// Draws cells as one surface with a common edge: honey, hints, the board's own ground. Its sheet
// holds a picture for each way in which four cells can meet.
#pragma once
#include "MeshHelper.h"
#include "board/model/Coord.h"
#include "engine/draw/cameras/visible.h"
#include "engine/draw/material.h"
#include "engine/node/component.h"

#include <optional>

class TileMesh : public Component, public IVisible {
public:
    enum class RevealMode { FromCentre, LeftToRight, RightToLeft };

    // A cell that is only partly there grows as a tile, and doesn't join its neighbours yet.
    struct GrowingCell {
        Coord at;
        float amount;  // 1 is all of it
    };

    struct BuildOptions {
        std::optional<std::vector<GrowingCell>> growing = {};  // none: only corner pieces
        bool drawEdges = true;
        float edgeBlend = 1;  // below 1, the tiles of a growing surface shine through its corners
        RevealMode revealMode = RevealMode::FromCentre;
    };

    void Members(MemberList& m) override;
    void Build(std::vector<Coord> occupants, const BuildOptions& options);
    void Build(std::vector<Coord> occupants) { Build(std::move(occupants), BuildOptions()); }
    void Clear() { mesh_.quads.clear(); }
    void Draw(DrawList& list) override;
    Sorting SortingPlace() const override { return {0, order_}; }

    const Picture* sheet = nullptr;
    Colour tint;
    SharedMaterial material;  // none draws plainly

    const MeshHelper& Mesh() const { return mesh_; }

private:
    struct BuildState;
    void AddTile(const BuildState& state, Coord at, float amount);
    void AddTiles(const BuildState& state);
    void AddIntersections(const BuildState& state);
    MeshHelper Deform() const;

    int order_ = 0;
    float sampleMargin_ = 0;  // of each picture, in parts of the sheet
    float wobbleFactor_ = 0, wobbleSpeed_ = 0, wobbleSpread_ = 1;  // sideways, in cells
    MeshHelper mesh_;
};
