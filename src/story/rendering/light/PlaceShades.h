// What the build has found out about the shade in a place: what its own things keep from its
// surfaces, and what each look of its furniture would. It lies beside the template as "shades", all
// pictures on one sheet.
//
//   LightmapData: { PlaceShades: { sheet: "shades" } },
//   Floor: { Sprite: { … }, LightmappedReceiver: {} }
#pragma once
#include "ShadeTable.h"
#include "engine/node/component.h"
#include "foundation/events/event.h"

struct Bitmap;
struct IPropVariationVisualizerEvents;
struct LightmappedSceneData;
class LightmappedRenderer;

class PlaceShades final : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;

    // Of a look that stands there now. Nothing, and one line in the log, when the place was built
    // before it.
    void ShadeLook(const std::string& look, Node& thing);

private:
    // All furniture of a place comes at once, each with pieces of this sheet.
    std::shared_ptr<const Bitmap> Unpack();
    LightmappedRenderer Read(const ShadeTable::Piece& piece, const Bitmap& pictures) const;

    SharedShadeSheet sheet_;
    std::weak_ptr<const Bitmap> unpacked_;
};

// Furniture brings its shade along.
class ShadeOfFurniture {
public:
    explicit ShadeOfFurniture(IPropVariationVisualizerEvents& events);

private:
    const Connection came_;
};
