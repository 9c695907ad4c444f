/*
 * Draws a whole texture on a single quad. When its members are read, a running widget calls
 * Initialize, which gets a texture and passes it to Show; Show puts it into material_ and marks
 * the material and the mesh as changed. OnFill then makes the four corners from the current size,
 * mirroring and tiling. The file quads share this path and leave the loading to Load.
 */
#include "TextureQuads.h"

#include "SharedTextures.h"
#include "engine/images/bitmap.h"

#include <array>

static std::string FindTextureError(const std::string& file) {
    return IsTextureMissing(file) ? "there is no picture \"" + file + "\"" : "";
}

// ---------------------------------------------------------------- one quad
void UIQuad::Members(MemberList& m) {
    UIWidget::Members(m);
    m("material", material_);
    m("keepAspect", keepAspect_);
}

void UIQuad::SetKeepAspect(bool keep) {
    if (keep == keepAspect_) return;
    keepAspect_ = keep;
    MarkAsChanged();
}

// `axis` is mirrorX_ or mirrorY_ itself, handed over by the setters of the subclasses.
void UIQuad::SetMirror(bool& axis, bool mirror) {
    axis = mirror;
    MarkAsChanged();
}

void UIQuad::Show(std::shared_ptr<const Texture> texture) {
    // With a null texture, GetMaterial returns null as well.
    material_.texture = texture ? std::make_shared<UIWholeTexture>(std::move(texture)) : nullptr;
    MarkMaterialsDirty();
    MarkAsChanged();
}

void UIQuad::CorrectAspect(AspectCorrection correction) {
    // Without a texture there's no aspect to correct to, so the size stays.
    if (const IUITexture* const texture = MainTexture())
        SetSize(UIUtility::CorrectSizeToAspect(Size(), Aspect(texture->Size()), correction));
}

void UIQuad::OnFill(MeshData& data) {
    const Vector2 size = Size();
    const IUITexture* const texture = MainTexture();
    const Vector2 drawn =
        keepAspect_ && texture
            ? UIUtility::CorrectSizeToAspect(size, Aspect(texture->Size()), AspectCorrection::Fit)
            : size;
    const Vector2 offset = (size - drawn) / 2;
    // The upper left corner of the element is at 0, 0 and y gets negative downwards. A picture
    // drawn 100 by 100 in an element of 200 by 100 has an offset of 50, 0, so `high` is 150, 0 and
    // `low` is 50, -100.
    const Vector2 high{offset.x + drawn.x, -offset.y}, low{offset.x, -offset.y - drawn.y};
    // One row for each mirroring: none, Y, X, both. The corners go clockwise from the upper right,
    // in the same order as the vertices below. The last row swaps u and v, so the upper right and
    // lower left corners stay as they are.
    static constexpr std::array<Vector2, 4> places[] = {{{{1, 1}, {1, 0}, {0, 0}, {0, 1}}},
                                                        {{{1, 0}, {1, 1}, {0, 1}, {0, 0}}},
                                                        {{{0, 1}, {0, 0}, {1, 0}, {1, 1}}},
                                                        {{{1, 1}, {0, 1}, {0, 0}, {1, 0}}}};
    const auto& uv = places[2 * int(mirrorX_) + int(mirrorY_)];
    data.AddVertex(high, uv[0], color_);
    data.AddVertex({high.x, low.y}, uv[1], color_);
    data.AddVertex(low, uv[2], color_);
    data.AddVertex({low.x, high.y}, uv[3], color_);
}

// ---------------------------------------------------------------- any texture
void UITextureQuad::Members(MemberList& m) {
    UIQuad::Members(m);
    m("texture", file_, "A picture file in content/");
    m("tiling", tiling_);
    m("repeatSize", repeatSize_);
    m("repeatOffset", repeatOffset_);
    m("mirrorX", mirrorX_);
    m("mirrorY", mirrorY_);
}

void UITextureQuad::OnMembersRead() {
    if (Running()) Initialize();
    UIQuad::OnMembersRead();
}

std::string UITextureQuad::FindError() const { return FindTextureError(file_); }

void UITextureQuad::Initialize() {
    // Without a file, a texture that was set from code stays; otherwise the file wins.
    if (file_.empty() && material_.texture) return;
    if (!file_.empty()) return Show(ReadOwnTexture(file_, TextureEdge::Repeat));
    Show(std::make_shared<Texture>(Bitmap(1, 1, 0xFFFFFFFF)));  // white until it gets a texture
}

void UITextureQuad::SetMaterial(UIMaterial material) {
    material_ = std::move(material);
    MarkMaterialsDirty();
    MarkAsChanged();
}

void UITextureQuad::SetTiling(TileMode tiling) {
    tiling_ = tiling;
    MarkAsChanged();
}

void UITextureQuad::SetRepeatSize(Vector2 size) {
    repeatSize_ = size;
    MarkAsChanged();
}

void UITextureQuad::SetRepeatOffset(Vector2 offset) {
    repeatOffset_ = offset;
    MarkAsChanged();
}

void UITextureQuad::OnFill(MeshData& data) {
    if (tiling_ == TileMode::None) return UIQuad::OnFill(data);
    const Vector2 size = Size(), from = repeatOffset_;
    // A step of 0 means one repetition on that axis and avoids a division by zero. With a width of
    // 300, a step of 100 and an offset of 0.5, u runs from 0.5 to 3.5: the offset counts in
    // repetitions, not in units of size.
    const auto repeats = [](float length, float step) { return step == 0 ? 1 : length / step; };
    const Vector2 to =
        from + Vector2{repeats(size.x, repeatSize_.x), repeats(size.y, repeatSize_.y)};
    data.AddVertex({size.x, 0}, to, color_);
    data.AddVertex({size.x, -size.y}, {to.x, from.y}, color_);
    data.AddVertex({0, -size.y}, from, color_);
    data.AddVertex({0, 0}, {from.x, to.y}, color_);
}

// ---------------------------------------------------------------- files
void UIFileQuad::Members(MemberList& m) {
    UIQuad::Members(m);
    m("textureResource", path_, "A picture file in content/");
}

void UIFileQuad::OnMembersRead() {
    if (Running()) Initialize();
    UIQuad::OnMembersRead();
}

std::string UIFileQuad::FindError() const { return FindTextureError(path_); }
// An empty path takes the picture away instead of loading one.
void UIFileQuad::Initialize() { Show(path_.empty() ? nullptr : Load(path_)); }

void UIFileQuad::SetTextureResource(const std::string& path) {
    if (path == path_) return;
    path_ = path;
    Initialize();
}

void UIFileQuad::SetShader(SharedMaterial shader) {
    material_.shader = std::move(shader);
    MarkMaterialsDirty();
    MarkAsChanged();
}

void UIResourceQuad::Members(MemberList& m) {
    UIFileQuad::Members(m);
    m("mirrorX", mirrorX_);
    m("mirrorY", mirrorY_);
}

std::shared_ptr<const Texture> UIResourceQuad::Load(const std::string& path) const {
    return FindSharedTexture(path);
}

void UIBytesQuad::Members(MemberList& m) {
    UIFileQuad::Members(m);
    m("textureWrapMode", textureWrapMode);
}

std::shared_ptr<const Texture> UIBytesQuad::Load(const std::string& path) const {
    return ReadOwnTexture(path, textureWrapMode == UITextureWrapMode::Repeat ? TextureEdge::Repeat
                                                                             : TextureEdge::Clamp);
}
