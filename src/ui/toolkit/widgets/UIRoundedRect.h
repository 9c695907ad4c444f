// A plain rectangle with round corners, in the colour of its material. It's larger than its
// element, by cornerSize on each side.
#pragma once
#include "UIWidget.h"

class UIRoundedRect : public UIWidget {
public:
    void Members(MemberList& m) override;
    const UIMaterial* GetMaterial() override { return &material; }

    UIMaterial material;
    float cornerSize = 0;
    int cornerSegments = 1;  // triangles in each corner

    static Vector2 Rotate(Vector2 v, int quarters);  // clockwise

protected:
    void OnFill(MeshData& data) override;

private:
    struct RoundCorner {
        std::uint32_t centre, firstArm, secondArm;
        float start;  // degrees from the top, clockwise
    };
    void AddVertex(MeshData& data, const RoundCorner& corner) const;
};
