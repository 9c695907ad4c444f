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

    void Add(Target& target) { kept_[&target]; }
    void Remove(Target& target) { kept_.erase(&target); }
    // Call this once a frame. Returns true if the driver had lost the targets: the window's picture
    // is then lost as well.
    bool RestoreLostTargets();

private:
    struct Kept {
        std::size_t contents = 0;       // when last checked
        std::optional<Bitmap> picture;  // a copy of the contents
    };

    void DrawSign() const;
    static void Keep(const Target& target, Kept& kept);
    static void BringBack(Target& target, const Kept& kept);

    std::map<Target*, Kept> kept_;
    const Target sign_;  // a test pixel: if it's lost, so are all targets
    double nextLook_ = 0;
};
