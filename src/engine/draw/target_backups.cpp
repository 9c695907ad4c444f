#include "target_backups.h"

#include "foundation/time/clock.h"
#include "renderer.h"

namespace {
constexpr double secondsBetweenReads = 0.5;  // each read waits for the graphics card
constexpr std::uint32_t colourOfSign = 0xFF996633;

TargetBackups* current = nullptr;
}  // namespace

TargetBackups::TargetBackups() : sign_(1, 1) {
    DrawSign();
    current = this;
}

TargetBackups::~TargetBackups() { current = nullptr; }
TargetBackups* TargetBackups::Current() { return current; }

void TargetBackups::DrawSign() const {
    Renderer::Current()->Copy(Texture(Bitmap(1, 1, colourOfSign)), sign_);
}

// Copies a target once its contents stay the same. Those that keep changing are redrawn anyway.
void TargetBackups::Keep(const Target& target, Kept& kept) {
    if (kept.contents != target.Contents())
        kept = {target.Contents(), {}};
    else if (!kept.picture)
        kept.picture = target.Read();
}

// If there is no current copy, the target gets a new contents number, so that its owner draws it
// again.
void TargetBackups::BringBack(Target& target, const Kept& kept) {
    if (!kept.picture || kept.contents != target.Contents())
        return target.SetContents(NewContents());
    target.Write(*kept.picture);
    target.SetContents(kept.contents);
    if (target.Options().tiles) target.FinishDrawing();
}

bool TargetBackups::RestoreLostTargets() {
    if (frameClock.unscaledTime < nextLook_) return false;
    nextLook_ = frameClock.unscaledTime + secondsBetweenReads;
    const bool hasForgotten = sign_.Read().At(0, 0) != colourOfSign;
    for (auto& [target, kept] : kept_)
        hasForgotten ? BringBack(*target, kept) : Keep(*target, kept);
    if (hasForgotten) DrawSign();
    return hasForgotten;
}
