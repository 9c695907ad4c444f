#include "engine/draw/target_backups.h"

#include "foundation/time/clock.h"
#include "off_screen.h"

#include <epoxy/gl.h>

namespace {
struct TargetBackupsTest : OffScreen {
    TargetBackups kept;

    ~TargetBackupsTest() override { frameClock = {}; }

    void CheckAgain() {
        frameClock.unscaledTime += 1;
        kept.RestoreLostTargets();
    }

    // Some drivers erase targets, but restore textures that were filled from memory. So this erases
    // all textures except one of that kind.
    static void EraseAllExcept(const Texture& filled) {
        for (unsigned id = 1; id < 100; ++id)
            if (glIsTexture(id) && id != filled.Id())
                glClearTexImage(id, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    }
};
}  // namespace

TEST_F(TargetBackupsTest, LostTargetsAreRestored) {
    const Target once(8, 8), always(8, 8);
    Bitmap pattern(8, 8, red);
    pattern.At(1, 2) = green;
    renderer.Copy(Texture(pattern), once);
    for (int look = 0; look < 2; ++look) CheckAgain();
    for (int time = 0; time < 2; ++time) {
        const Texture latest(Bitmap(1, 1, blue));
        renderer.Copy(latest, always);
        EraseAllExcept(latest);
        EXPECT_NE(once.Read().pixels, pattern.pixels);
        CheckAgain();
        EXPECT_EQ(once.Read().pixels, pattern.pixels);
        renderer.Copy(latest, always);  // would be skipped if the target counted as unchanged
        EXPECT_EQ(always.Read().At(0, 0), blue);
    }
}
