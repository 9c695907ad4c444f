// Draws a block of cells with the corners, edges and middle of one sheet. It hangs down from its
// node, which is in the middle of its upper edge.
#pragma once
#include "board/view/surfaces/MeshHelper.h"
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"
#include "foundation/records/members.h"

// The sheet holds 3 × 3 parts, or only a row of them, which then serves all rows of cells.
NAMED_ENUM(AtlasType, Atlas3x3, Atlas1x3)

class Tiled9BoxMesh : public Component, public IVisible {
public:
    void Members(MemberList& m) override;
    void Build(int width, int height);
    void Draw(DrawList& list) override;

    const MeshHelper& Mesh() const { return mesh_; }

    // On the sheet. A block of one row has only upper parts, one of one column only left ones.
    MeshHelper::Corners GetUVs(bool isTop, bool isBottom, bool isLeft, bool isRight) const;
    // The part of them that begins at these ratios of their width and height.
    static MeshHelper::Corners GetTessellatedUVs(const MeshHelper::Corners& fullQuad, float xRatio,
                                                 float yRatio, float tesselationSize);

protected:
    virtual int Tesselation() const { return 1; }  // parts of each cell, each way
    virtual void PostMeshBuild() {}

    MeshHelper mesh_;

private:
    void AddCell(int column, int row, int width, int height);

    AtlasType atlasType_ = AtlasType::Atlas3x3;
    const Picture* sheet_ = nullptr;
};
