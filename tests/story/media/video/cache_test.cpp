/*
 * Tests the folder in which films are kept as files named after their ids, and the loaders that
 * fill it from archives. Films are plain strings here, as the cache only handles bytes; each test
 * gets a temporary cache folder of its own through FilmArchives.
 */
#include "film_archives.h"
#include "foundation/fibers/fiber.h"
#include "story/media/video/VideoLoading.h"

#include <gtest/gtest.h>

namespace {
// A null film only asks for what is already cached. An empty result means that there is no file to
// play.
std::string Cache(const std::string& id, const std::string_view* film) {
    VideoFileIOStorageTool storage;
    EnumeratorResult<std::string> path;
    Fiber(storage.CacheVideoFromBytes(id, film, path), FiberBucket::Manual).StepUntilTerminated();
    return path;
}
}  // namespace

TEST(FilmCache, WritesEachFilmOnceAndFindsItAgain) {
    const FilmArchives archives;
    const std::string_view film = "first", other = "other", longer = "a newer one", none;
    const std::string path = fileRoots.cache + "/Videos/feast.mp4";
    EXPECT_EQ(Cache("feast", nullptr), "");
    // An empty film counts as none, and neither call so much as creates the folder.
    EXPECT_EQ(Cache("feast", &none), "");
    EXPECT_FALSE(FileSystem::DirectoryExists(fileRoots.cache + "/Videos"));

    EXPECT_EQ(Cache("feast", &film), path);
    // A file is judged by its length: "other" has five bytes like "first", so the old file stays,
    // while the eleven bytes of the longer film replace it. With no film to compare, the file is
    // taken as it is.
    EXPECT_EQ(Cache("feast", &other), path);
    EXPECT_EQ(Cache("feast", nullptr), path);
    EXPECT_EQ(FileSystem::ReadAllBytes(path), "first") << "it isn't written again";
    EXPECT_EQ(Cache("feast", &longer), path);
    EXPECT_EQ(FileSystem::ReadAllBytes(path), "a newer one") << "left behind by an older version";

    VideoFileIOStorageTool().ClearVideoFromCache("feast");
    VideoFileIOStorageTool().ClearVideoFromCache("feast");
    EXPECT_FALSE(VideoFileIOStorageTool::IsVideoCached("feast"));
}

TEST(FilmCache, NeverLeavesItsFolder) {
    const FilmArchives archives;
    const std::string_view film = "film";
    // From the Videos folder, "../outside" would lead to this very file, both when writing and
    // when clearing.
    const std::string outside = fileRoots.cache + "/outside.mp4";
    ASSERT_TRUE(FileSystem::WriteAllBytes(outside, "precious"));
    for (const std::string id : {"", ".", "..", "../outside", "a/b", "a\\b", "a b", "a\n"}) {
        EXPECT_EQ(Cache(id, &film), "") << id;
        VideoFileIOStorageTool().ClearVideoFromCache(id);
    }
    EXPECT_EQ(FileSystem::ReadAllBytes(outside), "precious");
    EXPECT_TRUE(archives.Cached().empty());
}

TEST(FilmCache, HasNoFilmWhereNoneCanBeWritten) {
    const FilmArchives archives;
    const std::string_view film = "film";
    // A file stands where the cache folder belongs, so no folder can be created below it.
    ASSERT_TRUE(FileSystem::WriteAllBytes(fileRoots.cache, "no folder"));
    EXPECT_EQ(Cache("feast", &film), "");
}

TEST(FilmLoaders, TellWhetherThereIsAFilm) {
    FilmArchives archives;
    archives.Add("feast", {{"feast.mp4", "film"}});
    archives.Add("letter", {{"letter.txt", "no film"}});
    archives.Add("empty", {{"empty.mp4", ""}});
    VideoLoadingSystem system(archives, archives);
    VideoLoaderForAssetBundles fullScreen({archives, archives, system.videoLocalStorageTool});
    const auto loader = system.videoLoaderFactory.Create();
    const struct {
        // The path is null where no film comes out. isFetched tells whether the full-screen loader
        // gives a result at all: for an archive without a usable film it does, with an empty URL.
        const char *id, *path;
        bool isFetched;
    } cases[] = {{"feast", "/Videos/feast.mp4", true},
                 {"letter", nullptr, true},
                 {"empty", nullptr, true},
                 {"lost", nullptr, false},
                 {"offline", nullptr, false},
                 {"../feast", nullptr, false}};
    for (const auto& one : cases) {
        const std::string path = one.path ? fileRoots.cache + one.path : "";
        EnumeratorResult<std::string> url;
        // This value has to survive a failed load, which shows that failures write nothing.
        url.value = "untouched";
        Fiber(loader->LoadVideo(one.id, url), FiberBucket::Manual).StepUntilTerminated();
        EXPECT_EQ(url.value, one.path ? path : "untouched") << one.id;
        EnumeratorResult<std::optional<VideoLoaderResult>> result;
        Fiber(fullScreen.LoadVideoAsset(one.id, result), FiberBucket::Manual).StepUntilTerminated();
        EXPECT_EQ(result.value.has_value(), one.isFetched) << one.id;
        if (result.value) EXPECT_EQ(result.value->LocalStorageVideoURL, path) << one.id;
        loader->ClearVideo(one.id);
    }
    EXPECT_TRUE(archives.Cached().empty());
}
