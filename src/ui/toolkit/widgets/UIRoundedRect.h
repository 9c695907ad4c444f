// A plain rectangle with round corners, around its element: it reaches as far beyond each side as
// its corners are large. It has the colour of its material.
#pragma once
#include "UIWidget.h"

class UIRoundedRect : public UIWidget {
public:
    void Members(MemberList& m) override;
    const UIMaterial* GetMaterial() override { return &material; }

    UIMaterial material;
    float cornerSize = 0;
    int cornerSegments = 1;  // triangles in each corner

    static Vector2 Rotate(Vector2 v, int quarters);  // with the clock

protected:
    void OnFill(MeshData& data) override;

private:
    struct RoundCorner {
        std::uint32_t centre, firstArm, secondArm;
        float start;  // degrees from the top, with the clock
    };
    void AddCorner(MeshData& data, const RoundCorner& corner) const;
};
