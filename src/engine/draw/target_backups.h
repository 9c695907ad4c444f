// Keeps copies of targets that no longer change. NVIDIA's driver silently loses targets when the
// machine has slept or another user had the screen. Textures that were filled from memory are
// restored by the driver itself.
#pragma once
#include "engine/images/bitmap.h"
#include "texture.h"

#include <map>
#include <optional>

class TargetBackups {
public:
    TargetBackups();
    ~TargetBackups();
    static TargetBackups* Current();  // null if the driver doesn't lose targets

    void Add(Target& target) { backups_[&target]; }
    void Remove(Target& target) { backups_.erase(&target); }
    // Call this once a frame. Returns true if the driver had lost the targets: the window's picture
    // is then lost as well.
    bool RestoreLostTargets();

private:
    struct Kept {
        std::size_t contents = 0;       // when last checked
        std::optional<Bitmap> picture;  // a copy of the contents
    };

    void DrawTestPixel() const;
    static void BackUp(const Target& target, Kept& kept);
    static void Restore(Target& target, const Kept& kept);

    std::map<Target*, Kept> backups_;
    const Target testPixel_;  // a test pixel: if it's lost, so are all targets
    double nextCheck_ = 0;
};
