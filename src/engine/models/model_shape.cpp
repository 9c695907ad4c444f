#include "model_shape.h"

#include "engine/draw/cameras/light.h"
#include "engine/images/bitmap.h"
#include "foundation/collections/contains.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"
#include "highlight.h"
#include "paint.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace {
constexpr int maxColumns = 256;  // a vertex has one byte for the number of its column, see paint.h
constexpr float fullDetailPixels = 300;  // per metre: from there on, all triangles are drawn
// How far the tips of a person's hair fly when turned: metres per degree a second, and metres at
// most.
constexpr float hairOffsetPerSpeed = 0.0002f, maxHairOffset = 0.08f;
constexpr LogCategory shapeLog{"Models"};

// Finds the parts of this model, without those of other models that it carries.
void FindParts(const Node& node, std::vector<const ModelPart*>& parts) {
    for (const auto& component : node.Components())
        if (const auto* const part = As<ModelPart>(*component); part && part->Running())
            parts.push_back(part);
    for (const auto& child : node.RawChildren())
        if (!child->IsDestroyed() && child->Active() && !child->Find<Model>())
            FindParts(*child, parts);
}

// These colours are derived from "hair" unless they are set.
bool IsOfHair(std::string_view name) {
    return name == "hairTips" || name == "hairRim" || name == "hairShine" || name == "brow";
}

Colour ShineOf(Colour c) { return LerpNoClamp(c, {}, 0.4f); }

Colour FromHair(std::string_view name, Colour hair) {
    if (name == "hairTips" || name == "hairRim") return hair;
    if (name == "hairShine") return ShineOf(hair);
    if (name == "brow") return {hair.r * 0.8f, hair.g * 0.8f, hair.b * 0.8f};
    return {};
}
}  // namespace

// ---------------------------------------------------------------- what is visible
std::vector<ModelShape::ShownFile> ModelShape::FindShownFiles() const {
    std::vector<ShownFile> worn;
    const auto add = [&](const std::string& name, const ModelPart* part) {
        const auto known = std::ranges::find(shownFiles_, name, &ShownFile::name);
        SharedMeshFile file = known != shownFiles_.end() ? known->file : FindMeshFile(name);
        if (!file) return;
        // If the file has a face, the picture is make-up.
        Cloth cloth(part && file->face.empty() ? part->material : nullptr);
        if (!cloth.from) cloth = Cloth(model_.material);
        worn.push_back({name, part, std::move(file),
                        part ? part->blendWeights_ : std::vector<float>(), std::move(cloth)});
    };
    for (const std::string& name : model_.shapes) add(name, nullptr);
    std::vector<const ModelPart*> parts;
    FindParts(model_.Owner(), parts);
    for (const ModelPart* const part : parts) add(part->shapes, part);
    return worn;
}

void ModelShape::Update() {
    std::vector<ShownFile> worn = FindShownFiles();
    if (worn == shownFiles_) return;
    shownFiles_ = std::move(worn);
    BuildSurfaces();
}

bool ModelShape::IsHidden(const ShownFile& worn, const std::string& part) const {
    return std::ranges::any_of(shownFiles_, [&](const ShownFile& other) {
        return &other != &worn && Contains(other.file->hiddenParts, part);
    });
}

std::vector<int> ModelShape::BonesOf(const ShownFile& worn) const {
    const std::vector<ModelBone>& known = model_.Bones();
    std::vector<int> bones;
    for (const MeshBone& bone : worn.file->bones) {
        const auto found = std::ranges::find(known, bone.name, &ModelBone::name);
        bones.push_back(found != known.end() ? int(found - known.begin()) : -1);
    }
    return bones;
}

void ModelShape::BuildSurfaces() {
    for (Surface& surface : surfaces_)
        std::ranges::move(surface.copies, std::back_inserter(oldCopies_));
    surfaces_.clear();
    visibleParts_.clear();
    columns_.clear();
    bones_.clear();
    face_.Clear();
    low_ = high_ = {};
    for (const ShownFile& worn : shownFiles_) {
        const std::vector<int> bones = BonesOf(worn);
        for (const MeshPart& part : worn.file->parts)
            if (!IsHidden(worn, part.name)) JoinPart(worn, part, bones);
        for (const FacePatch& patch : worn.file->face)
            if (const int bone = bones[std::size_t(patch.bone)]; bone >= 0)
                face_.Add(patch, bone, worn.blendWeights, worn.part);
    }
}

ModelShape::Surface& ModelShape::SurfaceFor(const MeshPart& part, const Cloth& cloth) {
    const Material* const paint = cloth.from              ? &Paint::cloth
                                  : !part.pattern.empty() ? &Paint::patterned
                                  : model_.polished       ? &Paint::polished
                                                          : &Paint::plain;
    for (Surface& surface : surfaces_)
        if (surface.material == paint && surface.cloth == cloth) return surface;
    return surfaces_.emplace_back(Surface{paint, cloth});
}

void ModelShape::JoinPart(const ShownFile& worn, const MeshPart& part,
                          const std::vector<int>& bones) {
    const std::string name = worn.name + "/" + part.name;
    if (columns_.size() == maxColumns)
        return Log::Error(shapeLog, "\"{0}\" isn't shown: the model has too many parts", name);
    const bool hasPicture = worn.cloth.from && !part.cloth.empty();
    Surface& surface = SurfaceFor(part, hasPicture ? worn.cloth : Cloth());
    const std::size_t first = surface.points.size();
    for (SkinnedVertex point : part.points) {
        const Vector3& p = point.position;
        low_ = {std::min(low_.x, p.x), std::min(low_.y, p.y), std::min(low_.z, p.z)};
        high_ = {std::max(high_.x, p.x), std::max(high_.y, p.y), std::max(high_.z, p.z)};
        for (std::size_t i = 0; i < point.bones.size(); ++i) {
            if (!point.weights[i]) continue;
            const int bone = bones[point.bones[i]];
            if (bone < 0) {
                surface.points.resize(first);
                surface.bent.resize(first);
                return Log::Error(shapeLog, "\"{0}\" isn't shown: the model has no bone \"{1}\"",
                                  name, worn.file->bones[point.bones[i]].name);
            }
            point.bones[i] = std::uint8_t(bone);
        }
        const std::size_t number = surface.points.size() - first;
        for (std::size_t i = 0; i < worn.blendWeights.size(); ++i)
            if (!part.blendShapeOffsets[i].empty())
                point.position += part.blendShapeOffsets[i][number] * (worn.blendWeights[i] / 100);
        surface.points.push_back(point);
        surface.bent.push_back(
            {.position = point.position,
             .normal = point.normal,
             .texel = hasPicture ? worn.cloth.TextureCoordinateOf(part.cloth[number]) : point.cloth,
             .colour = std::uint32_t(columns_.size()) | std::uint32_t(point.open) << 8 |
                       std::uint32_t(point.tip) << 16 | 0xFF000000});
    }
    for (const std::uint16_t point : part.triangles)
        surface.triangles.push_back(std::uint32_t(first) + point);
    for (const std::uint16_t point : part.lowDetailTriangles)
        surface.lowDetailTriangles.push_back(std::uint32_t(first) + point);
    columns_.push_back({&part, worn.part, hasPicture});
    visibleParts_.push_back(name);
}

int ModelShape::TriangleCount() const {
    std::size_t corners = 0;
    for (const Surface& surface : surfaces_) corners += surface.triangles.size();
    return int(corners) / 3;
}

Model::Box ModelShape::Bounds() const {
    std::optional<Model::Box> box;
    for (const Surface& surface : surfaces_)
        for (const SkinnedVertex& point : surface.points) {
            const Vector3 p = point.position;
            if (!box) box = {p, p};
            auto& [low, high] = *box;
            low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
        }
    return box.value_or(Model::Box());
}

float ModelShape::ArmAngle() const {
    float most = 0;
    for (const ShownFile& worn : shownFiles_) most = std::max(most, worn.file->armAngle);
    return most;
}

// ---------------------------------------------------------------- colours
// The part's setting wins over the model's. For each, the material wins over the table.
Colour ModelShape::ColourOf(const ModelPart* part, const std::string& name, Colour usual) const {
    const auto said = [&](const auto& by) -> std::optional<Colour> {
        if (const auto* const value = by.material ? by.material->Find(name) : nullptr)
            return Colour{value->value.x, value->value.y, value->value.z, value->value.w};
        const auto known = by.colours.find(name);
        return known != by.colours.end() ? std::optional(known->second) : std::nullopt;
    };
    if (part)
        if (const auto own = said(*part)) return *own;
    return said(model_).value_or(usual);
}

Colour ModelShape::ColourOf(const std::string& name, Colour usual) const {
    for (const ShownFile& worn : shownFiles_)
        for (const MeshPart& part : worn.file->parts)
            if (part.colour == name || (IsOfHair(name) && part.colour == "hair"))
                return ColourIn(*worn.file, worn.part, name);
    return ColourOf(nullptr, name, usual);
}

Colour ModelShape::ColourIn(const MeshFile& file, const ModelPart* part,
                            const std::string& name) const {
    for (const MeshPart& one : file.parts) {
        if (one.colour == name) return ColourOf(part, name, one.defaultColour);
        if (one.colour + "2" == name) return ColourOf(part, name, one.defaultPatternColour);
    }
    const Colour hair = name == "hair" ? Colour() : ColourIn(file, part, "hair");
    return ColourOf(part, name, FromHair(name, hair));
}

std::string ModelShape::PictureOf(const std::string& feature) const {
    if (feature == "mouth" && !model_.mouth_.empty()) return "faces/" + model_.mouth_;
    std::string picture = "faces/" + feature;
    const auto look = [&](const FaceTable& table) {
        if (const auto own = table.find(feature); own != table.end()) picture = own->second;
    };
    look(model_.face);
    for (const ShownFile& worn : shownFiles_)
        if (worn.part) look(worn.part->face);
    return picture;
}

// The highlight's colour, and in w how much of it covers the part. If it's switched on for all
// shaders, it only applies to models with bones.
ShaderValue ModelShape::HighlightOf(const ModelPart* part) const {
    const SharedMaterial& material = part ? part->material : model_.material;
    const bool isOn = (material && material->Get(Highlight::isOn).x != 0) ||
                      (!model_.Bones().empty() && globalShaderValues.Get(Highlight::isOn).x != 0);
    return isOn ? globalShaderValues.Get(Highlight::colour) : ShaderValue{};
}

Colour ModelShape::Highlighted(const ModelPart* part, Colour colour) const {
    const ShaderValue over = HighlightOf(part);
    return LerpNoClamp(colour, {over.x, over.y, over.z}, std::min(over.w, 1.0f));
}

void ModelShape::ApplyColours() {
    std::vector<std::uint32_t> colours(std::size_t(maxColumns) * Paint::rows);
    const auto pixel = [](Colour colour, float alpha) {
        colour.a = 1;
        return (Premultiplied(colour) & 0xFFFFFF) | std::uint32_t(alpha * 255 + 0.5f) << 24;
    };
    for (std::size_t i = 0; i < columns_.size(); ++i) {
        const auto& [part, wornAs, hasPicture] = columns_[i];
        const auto set = [&, i](int row, Colour colour, float alpha = 1) {
            colours[std::size_t(row * maxColumns) + i] = pixel(colour, alpha);
        };
        const auto colourOf = [&](const std::string& name, Colour usual) {
            return Highlighted(wornAs, ColourOf(wornAs, name, usual));
        };
        const Colour base = ColourOf(wornAs, part->colour, part->defaultColour);
        set(0, Highlighted(wornAs, base), part->gloss);
        if (hasPicture) {
            const ShaderValue over = HighlightOf(wornAs);
            set(1, {over.x, over.y, over.z}, std::clamp(over.w, 0.0f, 1.0f));
        } else if (!part->pattern.empty()) {
            set(1, colourOf(part->colour + "2", part->defaultPatternColour),
                float(Paint::NumberOfPattern(part->pattern)) / 255);
        } else {
            const bool isHair = part->colour == "hair";
            set(1, isHair ? colourOf("hairTips", base) : base);
            set(2, isHair ? colourOf("hairRim", base) : Highlighted(wornAs, base));
            set(3,
                isHair ? colourOf("hairShine", ShineOf(base)) : ShineOf(Highlighted(wornAs, base)));
        }
    }
    if (picture_ && colours == colours_) return;
    colours_ = std::move(colours);
    Bitmap bitmap(maxColumns, Paint::rows);
    bitmap.pixels = colours_;
    if (picture_)
        picture_->Write(bitmap);
    else
        picture_ = std::make_unique<Texture>(bitmap);
}

// ---------------------------------------------------------------- bending
bool ModelShape::MoveBones() {
    const std::vector<ModelBone>& all = model_.Bones();
    const Matrix top = model_.Rig() ? model_.Rig()->LocalMatrix() : Matrix();
    std::vector<Matrix> places, bones;
    for (const ModelBone& bone : all) {
        const Node* const node = bone.node.Get();
        Matrix place = bone.parent < 0 ? top : places[std::size_t(bone.parent)];
        if (node) place = place * node->LocalMatrix();
        places.push_back(place);
        const Quaternion back = bone.rotationInModel.Inverse();
        bones.push_back(place * Matrix::From(back(-bone.origin), back));
    }
    const float speed = model_.material ? model_.material->Get(Model::turningSpeed).x : 0;
    const float hairFlies = std::min(speed * hairOffsetPerSpeed, maxHairOffset);
    if (bones == bones_ && hairFlies == hairOffset_) return false;
    bones_ = std::move(bones);
    hairOffset_ = hairFlies;
    return true;
}

// How far a point of flying hair moves: away from the middle of the head and a little up, the tips
// most, the roots not at all.
Vector3 ModelShape::FlyingHairOffset(const SkinnedVertex& point) const {
    const float tip = float(point.tip) / 255, way = hairOffset_ * tip * tip;
    const float far = std::hypot(point.position.x, point.position.z);
    return far > 0 ? Vector3{point.position.x / far * way, way / 3, point.position.z / far * way}
                   : Vector3();
}

// Computes four numbers at once, since there are thousands of points.
void ModelShape::ApplyBones(Surface& surface) const {
    using Four = float __attribute__((vector_size(16)));
    struct Axes {
        Four x, y, z, origin;
    };
    std::vector<Axes> bones;
    const auto four = [](Vector3 v) { return Four{v.x, v.y, v.z, 0}; };
    for (const Matrix& m : bones_)
        bones.push_back({four(m.x), four(m.y), four(m.z), four(m.origin)});
    for (std::size_t i = 0; i < surface.points.size(); ++i) {
        const SkinnedVertex& point = surface.points[i];
        Axes a{};
        for (std::size_t k = 0; k < point.bones.size() && point.weights[k]; ++k) {
            const float weight = float(point.weights[k]) / 255;
            const Axes& bone = bones[point.bones[k]];
            a.x += bone.x * weight;
            a.y += bone.y * weight;
            a.z += bone.z * weight;
            a.origin += bone.origin * weight;
        }
        const bool flies = hairOffset_ > 0 && point.tip;
        const Vector3 p = flies ? point.position + FlyingHairOffset(point) : point.position;
        const Vector3 n = point.normal;
        const Four place = a.x * p.x + a.y * p.y + a.z * p.z + a.origin;
        const Four normal = a.x * n.x + a.y * n.y + a.z * n.z;
        surface.bent[i].position = {place[0], place[1], place[2]};
        surface.bent[i].normal = {normal[0], normal[1], normal[2]};
    }
}

void ModelShape::Show(Surface& surface, bool hasMoved, bool isFar) {
    const bool isThere = !surface.copies.empty() && surface.copies[surface.current].isFar == isFar;
    if (isThere && !hasMoved) return;
    if (!bones_.empty()) ApplyBones(surface);
    const auto free = std::ranges::find_if(surface.copies, [isFar](const Copy& copy) {
        return copy.isFar == isFar && copy.lastDrawnFrame != frameClock.frame;
    });
    surface.current = std::size_t(free - surface.copies.begin());
    if (free != surface.copies.end())
        free->mesh->Write(surface.bent);
    else
        surface.copies.push_back(
            {.mesh = std::make_shared<Mesh>(surface.bent,
                                            isFar ? surface.lowDetailTriangles : surface.triangles),
             .isFar = isFar});
}

void ModelShape::Draw(DrawList& list) {
    std::erase_if(oldCopies_,
                  [](const Copy& copy) { return copy.lastDrawnFrame != frameClock.frame; });
    Update();
    if (model_.Bones().empty() && !list.Sees(low_, high_)) return;
    ApplyColours();
    const bool hasMoved = MoveBones();
    // Only for people: with fewer triangles, the flat sides of furniture would be lit unevenly.
    const bool isFar = !bones_.empty() && list.Grid().pixelsPerUnit < fullDetailPixels;
    for (Surface& surface : surfaces_) {
        if (surface.triangles.empty()) continue;
        Show(surface, hasMoved, isFar);
        Copy& copy = surface.copies[surface.current];
        const Material& paint = Light::LitMaterial(*surface.material, model_.Owner().layer);
        // Keep the present material if it was used in this frame: another camera's list may refer
        // to it.
        if (surface.cloth.from && (!copy.material || copy.lastDrawnFrame != frameClock.frame))
            copy.material = surface.cloth.Paint(paint);
        copy.lastDrawnFrame = frameClock.frame;
        list.SetMaterial(copy.material ? copy.material.get() : &paint);
        list.Draw(*copy.mesh, picture_.get());
    }
    face_.Draw(list, model_, *this, bones_);
}
