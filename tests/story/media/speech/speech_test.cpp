/*
 * Tests how spoken texts are named, cached and fetched: a hash names each one, a folder and cloud
 * storage keep the sound under a name, and the web is asked for what is missing. Routines run on
 * manual fibers, so a test decides when each of them goes on.
 */
#include "cloud/downloads/UrlGetters.h"
#include "cloud/requests/fake_web.h"
#include "cloud/storage/ICloudStorage.h"
#include "engine/files/temporary_folder.h"
#include "foundation/fibers/fiber.h"
#include "foundation/threads/workers.h"
#include "story/media/speech/TextToSpeech.h"

#include <gtest/gtest.h>
#include <map>
#include <mutex>
#include <thread>

namespace {
struct SmallCloud : ICloudStorage {
    void Upload(const std::string& name, const std::string& data) override { files[name] = data; }
    // An unknown name throws, so a miss in the cloud shows up as an exception and not as empty
    // data.
    std::string Download(const std::string& name) override { return files.at(name); }
    std::map<std::string, std::string> files;
};

void RunAll(Routine routine) {
    // The routines may wait for worker threads, so this thread gives way between steps.
    Fiber fiber(std::move(routine), FiberBucket::Manual);
    while (fiber.Step()) std::this_thread::yield();
}
}  // namespace

TEST(Speech, HasANameForEachVersion) {
    const TextHasher hasher;
    EXPECT_EQ(hasher.GetHash("", "", 0), "cfcd208495d565ef66e7dff9f98764da");
    EXPECT_NE(hasher.GetHash("a", "b", 1), hasher.GetHash("a", "b", 2));
}

TEST(Speech, GoesToTheCloudOnce) {
    const TemporaryFolder folder;
    SmallCloud cloud;
    const CloudUrlGetter urls({"host", "game"});
    CloudStorageCache inCloud(cloud, urls);
    FileSystemCache inFolder(folder.path);
    CloudStorageCacheUpdater both(inCloud, inFolder);
    EXPECT_EQ(both.GetUrl("x"), "host/game/x");
    const EnumeratorResult<IFileCache::Bytes> loaded;
    const EnumeratorResult<bool> saved;
    RunAll(both.Load("x", loaded));
    EXPECT_FALSE(loaded.value);
    // Empty data is refused, so it can't be mistaken later for a cached sound.
    RunAll(inFolder.Save("x", {}, saved));
    EXPECT_FALSE(saved);
    RunAll(inFolder.Save("x", "sound", saved));
    EXPECT_TRUE(saved);
    // The folder alone has the sound now; loading it through both also uploads it.
    RunAll(both.Load("x", loaded));
    EXPECT_EQ(loaded.value, "sound");
    EXPECT_EQ(cloud.files["x"], "sound");
    Workers::Finish();
}

TEST(Speech, SendsOneRequestAtATime) {
    SmallCloud cloud;
    FakeWeb web;
    bool isThere = false;
    web.answer = [&isThere](const WebCall&) {
        return isThere ? std::optional(WebAnswer{.status = 200, .body = "noise"}) : std::nullopt;
    };
    const CloudUrlGetter urls({"host", "game"});
    TextToSpeechSystem system(cloud, urls, web);
    const EnumeratorResult<std::shared_ptr<const SoundClip>> first, second;
    Fiber one(system.audioLoader.LoadAudio("a", "b", 1, first), FiberBucket::Manual),
        other(system.audioLoader.LoadAudio("a", "b", 1, second), FiberBucket::Manual);
    one.Step();
    other.Step();
    EXPECT_EQ(web.sent.size(), 1u);
    // The first request is still unanswered when its fiber ends. This must free the way for the
    // second, which then sends its own.
    one.Terminate();
    other.Step();
    EXPECT_EQ(web.sent.size(), 2u) << "a cancelled download blocks no others";
    isThere = true;
    other.Step();
    EXPECT_TRUE(other.IsTerminated());
    EXPECT_FALSE(second.value);  // "noise" isn't a sound file
}
