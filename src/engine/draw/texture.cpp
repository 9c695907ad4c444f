#include "texture.h"

#include "engine/images/bitmap.h"
#include "foundation/time/clock.h"
#include "quality.h"
#include "renderer.h"
#include "target_backups.h"

#include <algorithm>
#include <bit>
#include <epoxy/gl.h>
#include <stdexcept>
#include <vector>

static std::size_t BytesOf(int width, int height, int copies = 1) {
    return std::size_t(width) * std::size_t(height) * std::size_t(copies) * 4;
}

Texture::Texture(int width, int height, TextureEdge edge) : width_(width), height_(height) {
    if (width <= 0 || height <= 0)
        throw std::invalid_argument("A texture must have at least one pixel");
    if (!Renderer::Current()) return;
    glGenTextures(1, &id_);
    glBindTexture(GL_TEXTURE_2D_ARRAY, id_);
    const int wrap = edge == TextureEdge::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_LEVEL, 0);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, wrap);
    glTexImage3D(GL_TEXTURE_2D_ARRAY, 0, GL_RGBA8, width, height, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 nullptr);
    memory_.Set(BytesOf(width, height));
}

Texture::Texture(const Bitmap& image, TextureEdge edge) : Texture(image.width, image.height, edge) {
    Write(image);
}

Texture::Texture(const std::vector<Bitmap>& levels)
    : Texture(levels.at(0).width, levels[0].height, TextureEdge::Repeat) {
    hasLevels_ = true;
    if (!id_) return;
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_LEVEL, int(levels.size()) - 1);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_NEAREST_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    std::size_t bytes = 0;
    for (std::size_t i = 0; i < levels.size(); ++i) {
        glTexImage3D(GL_TEXTURE_2D_ARRAY, int(i), GL_RGBA8, levels[i].width, levels[i].height, 1, 0,
                     GL_RGBA, GL_UNSIGNED_BYTE, levels[i].pixels.data());
        bytes += BytesOf(levels[i].width, levels[i].height);
    }
    memory_.Set(bytes);
}

Texture::~Texture() {
    if (id_ && Renderer::Current()) glDeleteTextures(1, &id_);
}

void Texture::Write(const Bitmap& image) {
    if (image.width != width_ || image.height != height_)
        throw std::invalid_argument("The image must have the same size as the texture");
    contents_ = NewContents();
    if (!id_) return;
    glBindTexture(GL_TEXTURE_2D_ARRAY, id_);
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, 0, width_, height_, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                    image.pixels.data());
}

// ---------------------------------------------------------------- targets
static unsigned MakeStore(unsigned attachment, unsigned format, int width, int height,
                          int samples) {
    unsigned id = 0;
    glGenRenderbuffers(1, &id);
    glBindRenderbuffer(GL_RENDERBUFFER, id);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, format, width,
                                     height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, id);
    return id;
}

Target::Target(int width, int height, TargetOptions options)
    : Texture(width, height, TextureEdge::Clamp), options_(options) {
    if (!Id()) return;
    if (options.tiles) {
        const auto larger = unsigned(std::max(width, height));
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_LEVEL, std::bit_width(larger) - 1);
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_REPEAT);
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_REPEAT);
    }
    glGenFramebuffers(1, &picture_);
    glBindFramebuffer(GL_FRAMEBUFFER, picture_);
    glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, Id(), 0, 0);
    int copies = 1 + options.depth;
    if (options.samples > 1) {
        int most = 1;
        glGetIntegerv(GL_MAX_SAMPLES, &most);
        const int samples = std::min({options.samples, most, drawQuality.Samples()});
        copies = 1 + samples * (1 + options.depth);
        glGenFramebuffers(1, &sampled_);
        glBindFramebuffer(GL_FRAMEBUFFER, sampled_);
        samples_ = MakeStore(GL_COLOR_ATTACHMENT0, GL_RGBA8, width, height, samples);
        if (options.depth)
            depth_ = MakeStore(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, width, height, samples);
    } else if (options.depth)
        depth_ = MakeStore(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, width, height, 1);
    memory_.Set(BytesOf(width, height, copies));
    if (auto* const kept = TargetBackups::Current()) kept->Add(*this);
}

Target::~Target() {
    if (!Id() || !Renderer::Current()) return;
    if (auto* const kept = TargetBackups::Current()) kept->Remove(*this);
    glDeleteFramebuffers(1, &picture_);
    glDeleteFramebuffers(1, &sampled_);
    glDeleteRenderbuffers(1, &samples_);
    glDeleteRenderbuffers(1, &depth_);
}

void Target::StartDrawing() const {
    contents_ = NewContents();
    glBindFramebuffer(GL_FRAMEBUFFER, sampled_ ? sampled_ : picture_);
}

void Target::FinishDrawing() const {
    if (options_.tiles) {
        glBindTexture(GL_TEXTURE_2D_ARRAY, Id());
        glGenerateMipmap(GL_TEXTURE_2D_ARRAY);
    }
    if (!sampled_) return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, sampled_);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, picture_);
    glBlitFramebuffer(0, 0, Width(), Height(), 0, 0, Width(), Height(), GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
}

Bitmap Target::Read() const {
    Bitmap image(Width(), Height());
    if (!Id()) return image;
    glBindFramebuffer(GL_FRAMEBUFFER, picture_);
    glReadPixels(0, 0, Width(), Height(), GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    return image;
}

// ---------------------------------------------------------------- the pool of targets
namespace {
struct SpareTarget {
    std::unique_ptr<Target> target;
    std::int64_t since;  // number of the frame
};
std::vector<SpareTarget> spareTargets;
// Must cover the longest pause in SecondsBetweenOrnaments (renderer.cpp) at 60 frames a second.
// Otherwise the renderer draws whole layers again each time that ornaments move in them.
constexpr std::int64_t maxSpareFrames = 30;
}  // namespace

TemporaryTarget TakeTarget(int width, int height, TargetOptions options) {
    const auto fits = [&](const SpareTarget& spare) {
        return spare.target->Width() == width && spare.target->Height() == height &&
               spare.target->Options() == options;
    };
    const auto spare = std::ranges::find_if(spareTargets, fits);
    if (spare == spareTargets.end()) return TemporaryTarget(new Target(width, height, options));
    TemporaryTarget taken(spare->target.release());
    spareTargets.erase(spare);
    return taken;
}

void TargetPoolDeleter::operator()(Target* target) const {
    spareTargets.push_back({std::unique_ptr<Target>(target), frameClock.frame});
}

void DeleteSpareTargets(bool all) {
    std::erase_if(spareTargets, [all](const SpareTarget& spare) {
        return all || spare.since + maxSpareFrames < frameClock.frame;
    });
}
