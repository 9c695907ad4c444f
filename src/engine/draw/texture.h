// Pictures that don't come out of an atlas: sent by others, filled by code, or drawn by a camera.
#pragma once
#include "contents.h"
#include "engine/draw/pages/texture_memory.h"
#include "foundation/values/colour.h"

#include <memory>
#include <vector>

struct Bitmap;

enum class TextureEdge { Clamp, Repeat };

// Without pixels (the back end "none") a texture only knows its size.
class Texture {
public:
    explicit Texture(const Bitmap& image, TextureEdge edge = TextureEdge::Clamp);
    // Each level has half the sides of the one before. Its pixels stay square when it is enlarged.
    explicit Texture(const std::vector<Bitmap>& levels);
    virtual ~Texture();
    Texture(const Texture&) = delete;

    int Width() const { return width_; }
    int Height() const { return height_; }
    unsigned Id() const { return id_; }  // of OpenGL; an array texture with one page
    void Write(const Bitmap& image);     // of the same size
    std::size_t Contents() const { return contents_; }
    bool HasLevels() const { return hasLevels_; }  // that somebody has given: they stay as they are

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
    bool tiles = false;  // repeats without an end, with smaller copies for what is far away
    bool operator==(const TargetOptions&) const = default;
};

// A texture that cameras draw into. Its top row comes first, as in all textures.
class Target : public Texture {
public:
    Target(int width, int height, TargetOptions options = {});
    ~Target() override;

    const TargetOptions& Options() const { return options_; }
    Bitmap Read() const;  // waits until all is drawn; all transparent without pixels

    void StartDrawing() const;   // everything goes into it from here on
    void FinishDrawing() const;  // samples become pixels
    void SetContents(std::size_t contents) const { contents_ = contents; }

private:
    TargetOptions options_;
    unsigned picture_ = 0, sampled_ = 0;  // framebuffers; the second when there are more samples
    unsigned samples_ = 0, depth_ = 0;    // renderbuffers
};

// Taken out of a store, and given back when this is let go of: not before the camera that shows it
// has drawn.
struct GiveTargetBack {
    void operator()(Target* target) const;
};
using TemporaryTarget = std::unique_ptr<Target, GiveTargetBack>;
TemporaryTarget TakeTarget(int width, int height, TargetOptions options = {});
// Frees what nobody has taken lately, or all.
void ForgetSpareTargets(bool all);
