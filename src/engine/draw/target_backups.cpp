#include "target_backups.h"

#include "foundation/time/clock.h"
#include "renderer.h"

namespace {
constexpr double secondsBetweenReads = 0.5;  // each read waits for the graphics card
constexpr std::uint32_t testPixelColour = 0xFF996633;

TargetBackups* current = nullptr;
}  // namespace

TargetBackups::TargetBackups() : testPixel_(1, 1) {
    DrawTestPixel();
    current = this;
}

TargetBackups::~TargetBackups() { current = nullptr; }
TargetBackups* TargetBackups::Current() { return current; }

void TargetBackups::DrawTestPixel() const {
    Renderer::Current()->Copy(Texture(Bitmap(1, 1, testPixelColour)), testPixel_);
}

// Copies a target once its contents stay the same. Those that keep changing are redrawn anyway.
void TargetBackups::BackUp(const Target& target, Kept& kept) {
    if (kept.contents != target.ContentsId())
        kept = {target.ContentsId(), {}};
    else if (!kept.picture)
        kept.picture = target.Read();
}

// If there is no current copy, the target gets a new contents number, so that its owner draws it
// again.
void TargetBackups::Restore(Target& target, const Kept& kept) {
    if (!kept.picture || kept.contents != target.ContentsId())
        return target.SetContents(NewContents());
    target.Write(*kept.picture);
    target.SetContents(kept.contents);
    if (target.Options().tiles) target.FinishDrawing();
}

bool TargetBackups::RestoreLostTargets() {
    if (frameClock.unscaledTime < nextCheck_) return false;
    nextCheck_ = frameClock.unscaledTime + secondsBetweenReads;
    const bool hasForgotten = testPixel_.Read().At(0, 0) != testPixelColour;
    for (auto& [target, kept] : backups_)
        hasForgotten ? Restore(*target, kept) : BackUp(*target, kept);
    if (hasForgotten) DrawTestPixel();
    return hasForgotten;
}
