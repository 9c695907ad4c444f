// Widgets that show a whole picture of any size, even one sent by a player.
#pragma once
#include "UIWidget.h"
#include "engine/draw/texture.h"
#include "engine/node/checking_content.h"

NAMED_ENUM(UITileMode, None, Tile)
NAMED_ENUM(UITextureWrapMode, Clamp, Repeat)

// The base class: one quad, stretched over the element or fitted into it.
class UIQuad : public UIWidget {
public:
    void Members(MemberList& m) override;
    const UIMaterial* GetMaterial() override { return material_.texture ? &material_ : nullptr; }
    void CorrectAspect(AspectCorrection correction) override;

    bool KeepAspect() const { return keepAspect_; }
    void SetKeepAspect(bool keep);

protected:
    void OnFill(MeshData& data) override;
    void Show(std::shared_ptr<const Texture> texture);
    void SetMirror(bool& axis, bool mirror);

    UIMaterial material_;
    // If both are set, flips across the rising diagonal instead of turning by 180°.
    bool mirrorX_ = false, mirrorY_ = false;

private:
    bool keepAspect_ = false;
};

// Shows any texture. Templates can name a file.
class UITextureQuad : public UIQuad, public ICheckedContent {
public:
    using TileMode = UITileMode;

    void Members(MemberList& m) override;
    void OnMembersRead() override;
    std::string FindError() const override;

    const UIMaterial& Material() const { return material_; }
    void SetMaterial(UIMaterial material);
    void SetTexture(std::shared_ptr<const Texture> texture) { Show(std::move(texture)); }

    TileMode Tiling() const { return tiling_; }
    void SetTiling(TileMode tiling);
    Vector2 RepeatSize() const { return repeatSize_; }
    void SetRepeatSize(Vector2 size);  // the size of one repetition
    Vector2 RepeatOffset() const { return repeatOffset_; }
    void SetRepeatOffset(Vector2 offset);
    bool MirrorX() const { return mirrorX_; }
    void SetMirrorX(bool mirror) { SetMirror(mirrorX_, mirror); }
    bool MirrorY() const { return mirrorY_; }
    void SetMirrorY(bool mirror) { SetMirror(mirrorY_, mirror); }

protected:
    void Initialize() override;
    void OnFill(MeshData& data) override;

private:
    TileMode tiling_ = TileMode::None;
    Vector2 repeatSize_{1, 1}, repeatOffset_;
    std::string file_;
};

// Base class for quads that show a file from content/: "Gallery/postcard.jpg".
class UIFileQuad : public UIQuad, public ICheckedContent {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;
    std::string FindError() const override;

    const std::string& TextureResource() const { return path_; }
    void SetTextureResource(const std::string& path);
    void SetShader(SharedMaterial shader);

protected:
    void Initialize() override;
    virtual std::shared_ptr<const Texture> Load(const std::string& path) const = 0;

private:
    std::string path_;
};

// Shares its texture with all others that show the same file.
class UIResourceQuad : public UIFileQuad {
public:
    void Members(MemberList& m) override;

    bool MirrorX() const { return mirrorX_; }
    void SetMirrorX(bool mirror) { SetMirror(mirrorX_, mirror); }
    bool MirrorY() const { return mirrorY_; }
    void SetMirrorY(bool mirror) { SetMirror(mirrorY_, mirror); }

protected:
    std::shared_ptr<const Texture> Load(const std::string& path) const override;
};

// Has a texture of its own, which may repeat.
class UIBytesQuad : public UIFileQuad {
public:
    void Members(MemberList& m) override;

    UITextureWrapMode textureWrapMode = UITextureWrapMode::Clamp;  // for the next file

protected:
    std::shared_ptr<const Texture> Load(const std::string& path) const override;
};
