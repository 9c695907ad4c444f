// Text in an element. It shrinks until it fits, or keeps its size and gives the element its height:
//
//   Help: { UIElement: { size: "400 60" }, UILabel: { font: "toolkit/Font", text: "Help",
//   textHeight: 40 } }
//
// Unless dontLocalize is set, the text is translated once, when the label is created. Markup in
// brackets isn't interpreted.
#pragma once
#include "UIFont.h"
#include "UIFontStyle.h"

// Holds a text and its look. A setter stores its value and marks the label as changed, and the
// mesh is made afterwards in OnFill. Over its life, Initialize translates the text and copies the
// style, OnEnabled connects to the font texture, OnUpdate types, and OnDisabled disconnects.
// effectSize and strokeSize are plain fields without a setter, so whoever assigns them has to call
// MarkAsChanged too.
class UILabel : public UIWidget, public ICheckedContent {
public:
    using Effect = UILabelEffect;

    void Members(MemberList& m) override;
    void OnMembersRead() override;
    std::string FindError() const override;
    void OnUpdate() override;  // advances the typing effect
    void OnEnabled() override;
    // While it's disabled, the label misses rebuilds of the texture. That's why OnEnabled marks it
    // as changed after connecting again.
    void OnDisabled() override { textureRebuilt_ = {}; }
    void OnDestroyed() override;

    const std::string& Text() const { return text_; }
    // The new text isn't translated, even if dontLocalize is off.
    void SetText(std::string text) { Change(text_, std::move(text)); }
    UIFont* Font() const { return font_.Get(); }
    void SetFont(UIFont* font);
    UIFontStyle* FontStyle() const { return fontStyle_.Get(); }
    void SetFontStyle(UIFontStyle* style);
    float TextHeight() const { return textHeight_; }  // font size; the maximum if the text shrinks
    void SetTextHeight(float height) { Set(textHeight_, height); }
    bool SupportEncoding() const { return encoding_; }  // sprites replace some letters
    void SetSupportEncoding(bool support) { Change(encoding_, support); }
    bool MultiLine() const { return multiLine_; }
    void SetMultiLine(bool multiLine) { Change(multiLine_, multiLine); }
    bool FitText() const { return fitText_; }
    void SetFitText(bool fit) { Set(fitText_, fit); }
    bool AutoSize() const { return autoSize_; }  // the element gets the text's size
    // Turning it on resizes the element at once, provided that there are a mesh and a font.
    // Turning it off leaves the element at its last size.
    void SetAutoSize(bool autoSize) { Set(autoSize_, autoSize); }
    Vector2 MaxSize() const { return maxSize_; }
    // An axis of 0 has no limit. The value matters with autoSize, where MarkAsChanged applies it.
    void SetMaxSize(Vector2 size) { Set(maxSize_, size); }
    bool DontLocalize() const { return dontLocalize_; }
    // Neither translates the present text nor brings back its source, since Initialize is where
    // the translation happens.
    void SetDontLocalize(bool dont) { Change(dontLocalize_, dont); }
    bool Italic() const { return italic_; }  // stored, but not drawn
    void SetItalic(bool italic) { Change(italic_, italic); }

    bool UseGradient() const { return gradient_; }
    void SetUseGradient(bool use) { Change(gradient_, use); }
    const Colour& GradientColorEnd() const { return gradientColorEnd_; }
    void SetGradientColorEnd(const Colour& color) { Set(gradientColorEnd_, color); }
    Effect EffectStyle() const { return effectStyle_; }
    void SetEffectStyle(Effect effect) { Change(effectStyle_, effect); }
    bool ApplyEffectsToEmbeddedSprites() const { return applyEffectsToEmbeddedSprites_; }
    void SetApplyEffectsToEmbeddedSprites(bool a) { Change(applyEffectsToEmbeddedSprites_, a); }
    const Colour& EffectColor() const { return effectColor_; }
    // Stored in any case, but marks the label only if an effect is in use.
    void SetEffectColor(const Colour& color) { SetEffectColour(effectColor_, color); }
    bool RoundStroke() const { return roundStroke_; }  // the outline has round corners
    void SetRoundStroke(bool round) { Change(roundStroke_, round); }
    const Colour& StrokeColor() const { return strokeColor_; }
    void SetStrokeColor(const Colour& color) { SetEffectColour(strokeColor_, color); }

    float TypingProgress() const { return typingFillAmount_; }  // from 0 to 1
    // Below 1, OnUpdate goes on typing from here. At 1 or more the typing is over, and OnUpdate
    // returns at once.
    void SetTypingProgress(float progress) { Set(typingFillAmount_, progress); }
    int TypingLookahead() const { return typingLookahead_; }  // −1: no typing when it appears
    // Values below -1 become -1, as they do when the members are read.
    void SetTypingLookahead(int letters) { Set(typingLookahead_, std::max(letters, -1)); }
    bool TypingOnStart() const { return typingOnStart_; }
    // Takes effect when the label is next enabled, and needs a lookahead of at least 0.
    void SetTypingOnStart(bool types) { Set(typingOnStart_, types); }

    float LineWidth() const { return Size().x; }
    // The next call on any label overwrites the result, so copy it to keep or change it.
    const UIFont::PrintOptions& MakeOptions() const;
    // Measures any text with this label's font, area and options, and leaves its mesh alone.
    // Returns zero without a font.
    Vector2 MeasurePrint(std::string_view text, float wantedSize) const;
    Vector2 GetArea() const;
    // Does nothing unless there are both a font and a style.
    void ApplyStyle();

    const UIMaterial* GetMaterial() override { return GetMaterials(0); }
    const UIMaterial* GetMaterials(int subMesh) override;
    void MarkAsChanged() override;
    // Queues the label for the late update instead of marking it inside the event. OnDestroyed
    // takes it out of the queue.
    void HandleDynamicTextureRebuilt() { MarkAsChangedInLateUpdate(*this); }

    Vector2 effectSize{1, 1}, strokeSize{1, 1};  // for text of size 100

protected:
    void Initialize() override;
    void OnFill(MeshData& data) override;
    bool UpdateGeometryColorsOnly(UIMesh& mesh, std::vector<Colour>& buffer) override;

private:
    // Set always marks the label as changed, Change only if the value is different.
    template <class T> void Set(T& member, const T& value) {
        member = value;
        MarkAsChanged();
    }
    template <class T> void Change(T& member, T value) {
        if (member == value) return;
        member = std::move(value);
        MarkAsChanged();
    }
    void SetEffectColour(Colour& member, const Colour& colour);
    void SizeByStyle(const UIFontStyle& style);
    std::u32string Letters() const;
    void ResizeLabelToFitTextWithFixedFontSize(MeshData& data);
    void FitTextInBounds(MeshData& data);

    // One copy of the letters beneath the text: how far it's shifted, and the colour that replaces
    // the letters' own.
    struct EffectLayer {
        Vector2 offset;
        Colour colour;
    };
    std::vector<EffectLayer> EffectLayers(float pixel) const;
    void ApplyEffects(MeshData& data, float pixel) const;

    UIAsset<UIFont> font_;
    UIAsset<UIFontStyle> fontStyle_;
    std::string text_;
    // With 0, autoSize measures the text at the maximum font size.
    float textHeight_ = 0;
    bool encoding_ = true, multiLine_ = false;
    Effect effectStyle_ = Effect::None;
    bool applyEffectsToEmbeddedSprites_ = true, roundStroke_ = false;
    Colour effectColor_{0, 0, 0, 1}, strokeColor_{0, 0, 0, 1};
    bool italic_ = false, gradient_ = false, autoSize_ = false;
    Vector2 maxSize_;
    Colour gradientColorEnd_{0.5f, 0.5f, 0.5f, 1};
    bool dontLocalize_ = false;
    float typingFillAmount_ = 1;
    int typingLookahead_ = -1;
    bool typingOnStart_ = false, fitText_ = true;
    // Its handler points to this label, so it mustn't outlive it.
    Connection textureRebuilt_;
};
