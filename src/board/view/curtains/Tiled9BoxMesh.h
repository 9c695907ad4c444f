// Draws a block of cells from a sheet with corners, edges and a middle. The node is at the middle
// of the block's upper edge.
#pragma once
#include "board/view/surfaces/MeshHelper.h"
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"
#include "foundation/records/members.h"

// A sheet has 3 × 3 parts, or only one row of them, which is then used for all rows of cells.
NAMED_ENUM(AtlasType, Atlas3x3, Atlas1x3)

class Tiled9BoxMesh : public Component, public IVisible {
public:
    void Members(MemberList& m) override;
    void Build(int width, int height);
    void Draw(DrawList& list) override;

    const MeshHelper& Mesh() const { return mesh_; }

    // The part of the sheet for a cell. In a block with only one row or column, the top or left
    // part is used.
    MeshHelper::Corners GetUVs(bool isTop, bool isBottom, bool isLeft, bool isRight) const;
    // The part of fullQuad that begins at these ratios of its width and height.
    static MeshHelper::Corners GetTessellatedUVs(const MeshHelper::Corners& fullQuad, float xRatio,
                                                 float yRatio, float tesselationSize);

protected:
    virtual int Tesselation() const { return 1; }  // parts of each cell, in each direction
    virtual void PostMeshBuild() {}

    MeshHelper mesh_;

private:
    void AddCell(int column, int row, int width, int height);

    AtlasType atlasType_ = AtlasType::Atlas3x3;
    const Picture* sheet_ = nullptr;
};
