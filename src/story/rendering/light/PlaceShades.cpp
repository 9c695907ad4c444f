/*
 * Turns the sheet that the build made for a place into LightmappedScenes. The sheet has a table of
 * pieces and one picture that contains them. OnCreated makes the scene of the place's surfaces,
 * and ShadeLook makes the scene of one thing, called by FurnitureShades when a look is created.
 * Both get the picture from Unpack and cut out their pieces with Read.
 */
#include "PlaceShades.h"

#include "LightmappedScene.h"
#include "engine/assets/asset_loader.h"
#include "engine/draw/texture.h"
#include "engine/files/archive.h"
#include "engine/images/bitmap.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/log/log.h"
#include "foundation/records/json_serializer.h"
#include "story/props/IPropVariationVisualizer.h"
#include "story/props/PropsLoading.h"

static constexpr LogCategory shadeLog{"Shade"};

// ---------------------------------------------------------------- the sheet
std::string ToText(const SharedShadeSheet& sheet) { return sheet ? sheet->name : std::string(); }

// Returns true even if the sheet is missing or invalid. The error goes to the list, and the null
// sheet leaves the place without shade.
bool FromText(std::string_view name, SharedShadeSheet& sheet, MemberList& list) {
    sheet = nullptr;
    if (name.empty()) return true;
    const std::string path = ArchiveReadScope::PathOf(name, ".table");
    const std::string_view* const text = AssetLoader::FindText(path, ".table");
    const std::string_view* const picture = AssetLoader::FindText(path, ".png");
    if (!text || !picture) {
        list.ReportError(Format("the build hasn't created the shade sheet \"{0}\"", name));
        return true;
    }
    auto table = JsonSerializer::Decode<ShadeTable>(*text, JsonSerializer::Strict);
    if (!table) list.ReportError(table.error());
    // The picture is stored as it was in the archive, and only Unpack decodes it.
    if (table)
        sheet = std::make_shared<const ShadeSheet>(std::string(name), std::move(*table),
                                                   std::string(*picture));
    return true;
}

void CopyMember(const SharedShadeSheet& from, SharedShadeSheet& to, MemberList&) { to = from; }

// ---------------------------------------------------------------- the place
void PlaceShades::Members(MemberList& m) { m("sheet", sheet_); }

// The running routine holds the picture through its parameter. It waits at least one step, even if
// nothing is loading.
static Routine KeepWhilePropsLoad(std::shared_ptr<const Bitmap>) {
    do co_yield NextStep;
    while (PropsLoading::NumPropsLoading > 0);
}

// Needs a sheet, and returns null if its picture can't be read. Only a weak pointer is kept, so
// the picture is freed once nobody uses it.
std::shared_ptr<const Bitmap> PlaceShades::Unpack() {
    if (auto unpacked = unpacked_.lock()) return unpacked;
    auto pictures = ReadImage(sheet_->picture);
    if (!pictures) {
        Log::Error(shadeLog, "{0}: {1}", sheet_->name, pictures.error());
        return nullptr;
    }
    const auto unpacked = std::make_shared<const Bitmap>(std::move(*pictures));
    unpacked_ = unpacked;
    // Without this, the picture would be freed after each thing and decoded again for the next
    // one.
    FiberCtrl::Pool().Run(KeepWhilePropsLoad(unpacked));
    return unpacked;
}

LightmappedRenderer PlaceShades::Read(const ShadeTable::Piece& piece,
                                      const Bitmap& pictures) const {
    Bitmap picture(piece.width, piece.height);
    for (int y = 0; y < piece.height; ++y)
        for (int x = 0; x < piece.width; ++x)
            picture.At(x, y) = pictures.At(piece.x + x, piece.y + y);
    LightmappedRenderer renderer;
    renderer.atlas = std::make_shared<const Texture>(picture);
    // Left, top, across and down are fractions of the surface. With left 0.5 and across 0.25, the
    // scale is 4 and the offset -2, so 0.5 on the surface becomes 0 in the piece, and 0.75 becomes
    // 1.
    renderer.lightmapScaleOffset = {1 / piece.across, 1 / piece.down, -piece.left / piece.across,
                                    -piece.top / piece.down};
    renderer.referenceIndex = piece.surface;
    renderer.isLight = piece.isLight;
    return renderer;
}

// Surfaces that no longer exist keep their index in the list.
void PlaceShades::OnCreated() {
    if (!sheet_) return;
    const auto pictures = Unpack();
    if (!pictures) return;
    LightmappedSceneData data;
    for (const ShadeTable::Surface& surface : sheet_->table.surfaces) {
        LightmappedRenderer renderer = Read(surface.own, *pictures);
        // Replaces the index from the piece by the position in this list, which is what changes
        // refer to.
        renderer.referenceIndex = int(data.renderers.size());
        if (Node* const node = Owner().Parent()->FindNode(surface.node))
            if (auto* const sprite = node->Find<Sprite>()) renderer.meshRenderer = *sprite;
        data.renderers.push_back(std::move(renderer));
    }
    LightmappedScene::AddTo(Owner(), std::move(data));
}

void PlaceShades::ShadeLook(const std::string& look, Node& thing) {
    if (!sheet_ || thing.Find<LightmappedScene>()) return;  // it was hidden, and kept its shade
    const auto pieces = sheet_->table.looks.find(look);
    if (pieces == sheet_->table.looks.end())
        return Log::Warning(shadeLog, "The place \"{0}\" has no baked shading for \"{1}\"",
                            Owner().Scene().name, look);
    // A known look with no pieces casts no shade, which needs no warning.
    if (pieces->second.empty()) return;
    const auto pictures = Unpack();
    if (!pictures) return;
    LightmappedSceneData data;
    for (const ShadeTable::Piece& piece : pieces->second)
        data.renderers.push_back(Read(piece, *pictures));
    LightmappedScene::AddTo(thing, std::move(data));
}

FurnitureShades::FurnitureShades(IPropVariationVisualizerEvents& events)
    : variationInstantiated_(events.VariationInstantiated.Connect(
          [](const std::string& thing, const std::string& look, Node* node) {
              if (!node) return;
              if (auto* const place = node->Scene().FindBelow<PlaceShades>(Search::All))
                  place->ShadeLook(thing + look, *node);
          })) {}
