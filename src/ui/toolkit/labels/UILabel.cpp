/*
 * Turns text into a mesh with an optional shadow and outline, and advances the typing effect.
 * Setters store a value and call MarkAsChanged, which with autoSize also resizes the element.
 * OnFill then prints the letters at a fixed or a fitted size, and ApplyEffects puts shifted copies
 * of them underneath. UpdateGeometryColorsOnly recolours an existing mesh, so it relies on the
 * same order of copies as ApplyEffects. ApplyStyle copies a style into the label, so later changes
 * to the style aren't seen until it runs again; the typing speed is the exception, as OnUpdate
 * reads it from the style.
 */
#include "UILabel.h"

#include "UIDynamicFont.h"
#include "foundation/records/marks.h"
#include "foundation/text/utf8.h"
#include "foundation/time/clock.h"
#include "ui/languages/L.h"
#include "ui/toolkit/elements/SameValue.h"
#include "ui/toolkit/widgets/Strokes.h"

#include <algorithm>
#include <cmath>

// Longer texts are cut off, because filling them would take longer than a frame.
static constexpr std::size_t maxLetters = 8192;

// dontLocalize comes before text, because the mark given to the text depends on the flag's value
// at that moment.
void UILabel::Members(MemberList& m) {
    UIWidget::Members(m);
    m("font", font_);
    m("fontStyle", fontStyle_);
    m("dontLocalize", dontLocalize_);
    m("text", text_, dontLocalize_ ? 0u : unsigned(Mark::SourceText));
    m("textHeight", textHeight_);
    m("supportEncoding", encoding_, "Sprites replace some letters");
    m("multiLine", multiLine_);
    m("effectStyle", effectStyle_);
    m("applyEffectsToEmbeddedSprites", applyEffectsToEmbeddedSprites_);
    m("effectColor", effectColor_);
    m("strokeColor", strokeColor_);
    m("effectSize", effectSize, "For text of size 100");
    m("strokeSize", strokeSize, "For text of size 100");
    m("roundStroke", roundStroke_, "The outline has round corners");
    m("italic", italic_);
    m("useGradient", gradient_);
    m("gradientColorEnd", gradientColorEnd_);
    m("autoSize", autoSize_);
    m("maxSize", maxSize_);
    m("typingProgress", typingFillAmount_);
    m("typingLookahead", typingLookahead_);
    m("typingOnStart", typingOnStart_);
    m("fitText", fitText_);
}

void UILabel::OnMembersRead() {
    // Reading the members bypasses SetTypingLookahead, so its lower limit is repeated here.
    typingLookahead_ = std::max(typingLookahead_, -1);
    UIWidget::OnMembersRead();
}

std::string UILabel::FindError() const {
    if (font_.IsBroken()) return "\"font\" must name a font";
    return fontStyle_.IsBroken() ? "\"fontStyle\" must name a font style" : "";
}

// ---------------------------------------------------------------- life cycle
void UILabel::Initialize() {
    // The translation replaces the source text in text_. Text that SetText brings later is shown
    // as it is.
    if (!dontLocalize_ && !text_.empty()) text_ = L::Get(text_);
    ApplyStyle();
}

void UILabel::OnEnabled() {
    UIWidget::OnEnabled();
    // Typing starts again each time the label is enabled, unless the lookahead is -1.
    if (typingLookahead_ >= 0 && typingOnStart_) SetTypingProgress(0);
    UIDynamicFont::WatchTexture();
    // The handler captures this, so OnDisabled and OnDestroyed have to drop the connection.
    textureRebuilt_ =
        UIDynamicFont::TextureRebuilt.Connect([this] { HandleDynamicTextureRebuilt(); });
    MarkAsChanged();
    TryUpdateGeometry();
}

void UILabel::OnDestroyed() {
    // HandleDynamicTextureRebuilt may have queued the label for the late update, which mustn't
    // find it destroyed.
    RemoveFromMarkAsChangedInLateUpdate(*this);
    textureRebuilt_ = {};
    UIWidget::OnDestroyed();
}

void UILabel::OnUpdate() {
    if (typingFillAmount_ >= 1) return;
    const float speed = fontStyle_ ? fontStyle_->typingSpeed : UIFontStyle::defaultTypingSpeed;
    // Empty text counts as one letter, so that nothing is divided by zero. With 60 letters, a
    // speed of 30 and a step of 0.02 seconds, the progress grows by 0.02 * 30 / 60 = 0.01. The
    // last step may take it above 1, which the test at the top also accepts as finished.
    const auto letters = float(std::max<std::size_t>(Letters().size(), 1));
    SetTypingProgress(typingFillAmount_ + frameClock.step * speed / letters);
}

// ---------------------------------------------------------------- font and style
void UILabel::SetFont(UIFont* font) {
    if (font == Font()) return;
    font_ = font;
    // GetMaterials takes the material from the font, so a new mesh alone isn't enough.
    MarkMaterialsDirty();
    MarkAsChanged();
}

void UILabel::SetFontStyle(UIFontStyle* style) {
    if (style == FontStyle()) return;
    // With null, ApplyStyle does nothing and the label keeps the values it got from the former
    // style.
    fontStyle_ = style;
    ApplyStyle();
    MarkAsChanged();
}

void UILabel::SetEffectColour(Colour& member, const Colour& colour) {
    if (IsSame(member, colour)) return;
    member = colour;
    // Without an effect, the colour isn't in the mesh. It's stored all the same, and shows once
    // SetEffectStyle marks the label.
    if (effectStyle_ != Effect::None) MarkAsChanged();
}

void UILabel::ApplyStyle() {
    if (!font_ || !fontStyle_) return;
    const UIFontStyle& style = *fontStyle_.Get();
    SetEffectStyle(style.effect);
    SetApplyEffectsToEmbeddedSprites(style.applyEffectsToEmbeddedSprites);
    // effectSize and strokeSize are plain fields, so these assignments don't mark the label.
    // SetFontStyle and OnEnabled do that afterwards.
    effectSize = style.shadowSize;
    SetEffectColor(style.shadowColor);
    SetStrokeColor(style.strokeColor);
    strokeSize = style.strokeSize;
    SetItalic(style.italic);
    SetUseGradient(style.gradient);
    SetColor(style.startColor);
    // Without a gradient, the label keeps its own end colour.
    if (style.gradient) SetGradientColorEnd(style.endColor);
    SizeByStyle(style);
}

// The font size becomes the scale of the node. For WorldSpace, the parent's scale is divided out:
// size 40 under a parent scaled by 2 gives a scale of 20, which is 40 in the world. An axis on
// which the parent's scale is 0 gets the plain size instead of a division by zero.
void UILabel::SizeByStyle(const UIFontStyle& style) {
    if (style.sizing == UIFontSizing::None || style.fontSize <= 0) return;
    const float size = style.fontSize;
    const Node* const parent = Owner().Parent();
    const Vector3 outer = style.sizing == UIFontSizing::WorldSpace && parent ? parent->WorldScale()
                                                                             : Vector3{1, 1, 1};
    Owner().scale = {outer.x == 0 ? size : size / outer.x, outer.y == 0 ? size : size / outer.y,
                     size};
}

const UIMaterial* UILabel::GetMaterials(int subMesh) {
    return font_ ? font_->GetMaterials(subMesh) : nullptr;
}

// ---------------------------------------------------------------- size
Vector2 UILabel::GetArea() const {
    // A label without an element still needs bounds to print in.
    const UIElement* const element = Element();
    return element ? element->Size() : Vector2{1000, 1000};
}

// Returns one static object for all labels, so the reference holds the values of this label until
// the next call on any of them.
const UIFont::PrintOptions& UILabel::MakeOptions() const {
    static UIFont::PrintOptions options;
    // Without a gradient, both ends have the same colour. With one, the end colour's alpha is
    // multiplied by that of the label, so that fading the label fades both: 0.5 and 0.5 give 0.25
    // at the bottom.
    options.colorTop = options.colorBottom = color_;
    if (gradient_)
        options.colorBottom = gradientColorEnd_.WithAlpha(gradientColorEnd_.a * color_.a);
    options.rect = GetArea();
    options.alignment = UIPivotExtensions::GetAlignment(pivot_);
    options.vAlignment = UIPivotExtensions::GetVAlignment(pivot_);
    options.typeWriterLookahead = typingLookahead_;
    options.typeWriterProgress = typingFillAmount_;
    options.useEmbeddedSprites = encoding_;
    return options;
}

static std::u32string LettersOf(std::string_view text) {
    std::u32string letters;
    while (!text.empty() && letters.size() < maxLetters) letters += TakeLetter(text);
    return letters;
}

std::u32string UILabel::Letters() const { return LettersOf(text_); }

Vector2 UILabel::MeasurePrint(std::string_view text, float wantedSize) const {
    // Without a mesh to write to, Print just returns the size.
    return font_ ? font_->Print(LettersOf(text), wantedSize, MakeOptions(), nullptr) : Vector2();
}

void UILabel::MarkAsChanged() {
    UIWidget::MarkAsChanged();
    // Before there is a mesh, or without autoSize, the element keeps its size.
    UIElement* const element = autoSize_ && Mesh() ? Element() : nullptr;
    if (!element || !font_) return;
    std::u32string letters = Letters();
    if (encoding_) font_->ConvertSpriteEncodingToUnicode(letters);
    const Vector2 size = font_->Print(
        letters, textHeight_ > 0 ? textHeight_ : UIFont::MAX_FONT_SIZE, MakeOptions(), nullptr);
    // A maximum of 0 means no limit on that axis. Text of 300 by 80 with maxSize {200, 0} gives an
    // element of 200 by 80.
    const auto limited = [](float length, float most) {
        return most == 0 ? length : std::clamp(length, 0.0f, most);
    };
    element->SetSize({limited(size.x, maxSize_.x), limited(size.y, maxSize_.y)});
}

// ---------------------------------------------------------------- filling
void UILabel::OnFill(MeshData& data) {
    if (!font_ || !font_->IsValid()) return;
    // A fixed font size needs both fitText off and multiLine on. A single line is fitted even with
    // fitText off.
    if (!fitText_ && multiLine_)
        ResizeLabelToFitTextWithFixedFontSize(data);
    else
        FitTextInBounds(data);
}

// The upper edge stays where it is.
void UILabel::ResizeLabelToFitTextWithFixedFontSize(MeshData& data) {
    std::u32string letters = Letters();
    if (encoding_) font_->ConvertSpriteEncodingToUnicode(letters);
    const Vector2 before = Size();
    // A copy, because MakeOptions returns the object that all labels share.
    UIFont::PrintOptions options = MakeOptions();
    options.vAlignment = VAlignment::Top;  // the element gets as high as the text
    const Vector2 printed = font_->Print(font_->WordWrapText(letters, before.x, textHeight_),
                                         textHeight_, options, &data);
    ApplyEffects(data, textHeight_ / 100);
    UIElement* const element = Element();
    if (!element) return;
    SetSize({before.x, printed.y});
    // Growing around the centre would raise the upper edge by half the difference, so the element
    // is lowered by as much. From 60 to 100 high, it moves down by 20. Size() is read again, so
    // the shift matches the size the element really has.
    element->SetLocalPosition(element->LocalPosition() - Vector2{0, (Size().y - before.y) / 2});
}

void UILabel::FitTextInBounds(MeshData& data) {
    const UIFont::PrintOptions& options = MakeOptions();
    const auto fitted = font_->FitText(Letters(), options, textHeight_, multiLine_);
    font_->Print(fitted.text, fitted.size, options, &data);
    // The fitted size, not textHeight_, sets the scale, so effects shrink along with the text.
    ApplyEffects(data, fitted.size / 100);
}

// ---------------------------------------------------------------- shadow and outline
std::vector<UILabel::EffectLayer> UILabel::EffectLayers(float pixel) const {
    // Layers are listed from back to front, so the shadow lies behind the outline. At text size
    // 40, pixel is 0.4 and an effectSize of {1, 1} shifts the shadow by {0.4, -0.4}.
    // UpdateGeometryColorsOnly passes 0, so the number and colours of the layers mustn't depend on
    // pixel.
    std::vector<EffectLayer> layers;
    const auto addStrokes = [&](const auto& offsets) {
        for (const Vector2 offset : offsets) layers.push_back({offset, strokeColor_});
    };
    if (effectStyle_ == Effect::Shadow || effectStyle_ == Effect::ShadowAndOutline)
        layers.push_back({Vector2{effectSize.x, -effectSize.y} * pixel, effectColor_});
    if (effectStyle_ != Effect::Outline && effectStyle_ != Effect::ShadowAndOutline) return layers;
    if (roundStroke_)
        addStrokes(RoundStrokeOffsets(strokeSize * pixel));
    else
        addStrokes(StrokeOffsets(strokeSize * pixel));
    return layers;
}

// The alpha of the effect's colour is applied twice.
static Colour ShadowOf(const Colour& letter, const Colour& colour) {
    // The letter's alpha counts too, so effects fade with the text. An opaque letter and a colour
    // with alpha 0.5 give 0.25.
    return colour.WithAlpha(letter.a * colour.a * colour.a);
}

// Repeats the triangles for each copy of the vertices. Without effects, only the top copy gets
// them.
static void RepeatTriangles(MeshData::Indices& indices, std::uint32_t corners, std::uint32_t copies,
                            bool hasEffects) {
    // The count is taken before the loop appends. Later rounds read indices that earlier rounds
    // have added, so the shift adds up: with 4 corners, index 1 is followed by 5 and then by 9.
    const std::size_t count = indices.size();
    if (!hasEffects)
        for (std::uint32_t& index : indices) index += corners * copies;
    else
        for (std::size_t i = 0; i < count * copies; ++i)
            indices.push_back(std::uint32_t(indices[i]) + corners);
}

void UILabel::ApplyEffects(MeshData& data, float pixel) const {
    const auto corners = std::uint32_t(data.verts.size());
    // Holds for the early return below; with effects, the range is moved to the last copy at the
    // end.
    data.letters = {0, corners};
    const auto layers = EffectLayers(pixel);
    if (layers.empty() || !corners || Owner().scale.x == 0 || Owner().scale.y == 0) return;
    // With 40 corners and two layers, 80 vertices are added: 0 to 79 become the effects, 80 to 119
    // are the text. Each value is copied out before AddVertex, which may move the arrays it's read
    // from.
    const auto copies = std::uint32_t(layers.size());
    // The text itself comes last, so that it's drawn on top of its effects.
    for (std::uint32_t i = 0; i < copies * corners; ++i)
        data.AddVertex(Vector2(data.verts[i]), Vector2(data.uvs[i]), Colour(data.colors[i]));
    for (int subMesh = 0; subMesh < data.numSubmeshes; ++subMesh)
        RepeatTriangles(data.GetIndices(subMesh), corners, copies,
                        subMesh == 0 || applyEffectsToEmbeddedSprites_);
    // The layer follows from the position: with 40 corners, vertex 50 belongs to layer 1.
    for (std::uint32_t i = 0; i < copies * corners; ++i) {
        const EffectLayer& layer = layers[i / corners];
        data.verts[i] += Vector3(layer.offset);
        data.colors[i] = ShadowOf(data.colors[i], layer.colour);
    }
    data.letters = {copies * corners, corners};
}

// Returns false if the mesh has to be filled again, for example because the text is still being
// typed, or has sprites, which keep their own colours.
bool UILabel::UpdateGeometryColorsOnly(UIMesh& mesh, std::vector<Colour>& buffer) {
    // With a scale of 0, ApplyEffects adds no copies, so the division below would give a wrong
    // number of letters.
    if (typingFillAmount_ < 1 || mesh.Triangles().size() > 1 || Owner().scale.x == 0 ||
        Owner().scale.y == 0)
        return false;
    const auto layers = EffectLayers(0);
    // Corners per copy: 120 corners with two layers and the text itself make 40.
    const std::size_t letters = mesh.Corners().size() / (layers.size() + 1);
    const UIFont::PrintOptions& options = MakeOptions();
    // Corners 1 and 2 of each group of four are the upper ones. This has to match the order in
    // which the font writes them.
    const auto colourAt = [&](std::size_t corner) {
        return corner % 4 == 1 || corner % 4 == 2 ? options.colorTop : options.colorBottom;
    };
    // The same order as in the mesh: effects first, the text last.
    for (const EffectLayer& layer : layers)
        for (std::size_t i = 0; i < letters; ++i)
            buffer.push_back(ShadowOf(colourAt(i), layer.colour));
    for (std::size_t i = 0; i < letters; ++i) buffer.push_back(colourAt(i));
    mesh.SetColors(buffer);
    return true;
}
