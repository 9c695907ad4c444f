// Keeps in memory what was drawn into targets and rests there. NVIDIA's driver forgets it when the
// machine has slept or somebody else had the screen, and tells nobody; textures that were filled
// from memory it restores itself.
#pragma once
#include "engine/images/bitmap.h"
#include "texture.h"

#include <map>
#include <optional>

class KeptTargets {
public:
    KeptTargets();
    ~KeptTargets();
    static KeptTargets* Current();  // none where the driver forgets nothing

    void Add(Target& target) { kept_[&target]; }
    void Remove(Target& target) { kept_.erase(&target); }
    // Once a frame. True when the driver had forgotten: the window has lost its picture, too.
    bool BringBackForgotten();

private:
    struct Kept {
        std::size_t contents = 0;       // at the last look
        std::optional<Bitmap> picture;  // of them
    };

    void DrawSign() const;
    static void Keep(const Target& target, Kept& kept);
    static void BringBack(Target& target, const Kept& kept);

    std::map<Target*, Kept> kept_;
    const Target sign_;  // drawn once, as the others: shows whether they are still there
    double nextLook_ = 0;
};
