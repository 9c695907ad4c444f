// Pictures that aren't in an atlas: loaded from elsewhere, filled by code, or drawn by a camera.
#pragma once
#include "contents.h"
#include "engine/draw/pages/texture_memory.h"
#include "foundation/values/colour.h"

#include <memory>
#include <vector>

struct Bitmap;

enum class TextureEdge { Clamp, Repeat };

// In the back end without pixels ("none"), a texture only has a size.
class Texture {
public:
    explicit Texture(const Bitmap& image, TextureEdge edge = TextureEdge::Clamp);
    // Each level has half the width and height of the one before. When enlarged, the pixels stay
    // square.
    explicit Texture(const std::vector<Bitmap>& levels);
    virtual ~Texture();
    Texture(const Texture&) = delete;

    int Width() const { return width_; }
    int Height() const { return height_; }
    unsigned Id() const { return id_; }  // OpenGL name of an array texture with one page
    void Write(const Bitmap& image);     // must have the same size
    std::size_t ContentsId() const { return contents_; }
    // The texture has its own mipmaps, which mustn't be generated again.
    bool HasLevels() const { return hasLevels_; }

protected:
    Texture(int width, int height, TextureEdge edge);
    mutable std::size_t contents_ = NewContents();
    TextureMemory memory_;

private:
    int width_, height_;
    bool hasLevels_ = false;
    unsigned id_ = 0;
};

struct TargetOptions {
    bool depth = false;  // for solid meshes
    int samples = 1;     // for smooth edges of meshes
    bool tiles = false;  // repeats endlessly, with smaller copies for drawing from afar
    bool operator==(const TargetOptions&) const = default;
};

// A texture that cameras draw into. Its top row comes first, as in all textures.
class Target : public Texture {
public:
    Target(int width, int height, TargetOptions options = {});
    ~Target() override;

    const TargetOptions& Options() const { return options_; }
    Bitmap Read() const;  // waits for all drawing; transparent in the back end without pixels

    void StartDrawing() const;   // from now on, everything is drawn into it
    void FinishDrawing() const;  // combines the samples, and makes the smaller copies
    void SetContents(std::size_t contents) const { contents_ = contents; }

private:
    TargetOptions options_;
    unsigned picture_ = 0, sampled_ = 0;  // framebuffers; the second only with more than one sample
    unsigned samples_ = 0, depth_ = 0;    // renderbuffers
};

// A TemporaryTarget comes from a pool, and returns there when it is destroyed. Keep it until the
// frame that shows it is finished.
struct TargetPoolDeleter {
    void operator()(Target* target) const;
};
using TemporaryTarget = std::unique_ptr<Target, TargetPoolDeleter>;
TemporaryTarget TakeTarget(int width, int height, TargetOptions options = {});
// Deletes the targets in the pool that nobody has taken lately, or all of them.
void DeleteSpareTargets(bool all);
