#include "engine/images/bitmap.h"

#include "foundation/files/file_system.h"

#include <algorithm>
#include <gtest/gtest.h>

TEST(Bitmap, ReadsImagesUpToAPixelLimit) {
    Bitmap image(3, 2, 0x80402010);
    image.At(1, 1) = 0xFF0000FF;
    const std::string png = WritePng(image);
    const auto read = ReadImage(png);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->width, 3);
    EXPECT_EQ(read->pixels, image.pixels);
    for (const std::string& broken : {std::string(), png.substr(0, 60), std::string("GIF89a")})
        EXPECT_FALSE(ReadImage(broken));
    EXPECT_TRUE(ReadImage(png, 6));
    EXPECT_FALSE(ReadImage(png, 5));
}

// A JPEG's Huffman table contains how many codes of each of 16 lengths there are, and what they
// stand for.
TEST(Bitmap, IsRefusedWithTablesOfTooManyCodes) {
    const std::string jpeg = FileSystem::ReadAllBytes(SOURCE_FOLDER "/docs/scene.jpg").value();
    ASSERT_TRUE(ReadImage(jpeg)) << ReadImage(jpeg).error();
    const auto table = [](std::size_t codes) {
        std::string text(1, '\0');
        for (std::size_t left = codes, i = 0; i < 16; ++i) {
            text += char(std::min<std::size_t>(left, 255));
            left -= std::uint8_t(text.back());
        }
        return text + std::string(codes, '\1');
    };
    const auto segment = [](const std::string& tables) {
        const std::size_t length = tables.size() + 2;
        return std::string("\xFF\xFF\xC4") + char(length >> 8) + char(length) + tables;
    };
    const std::size_t firstScan = jpeg.find("\xFF\xDA"), end = jpeg.size() - 2;
    for (const std::string& tables : {table(3500), table(2) + table(257), table(3500).substr(0, 9)})
        for (const std::size_t place : {std::size_t(2), firstScan, end}) {
            const auto read =
                ReadImage(jpeg.substr(0, place) + segment(tables) + jpeg.substr(place));
            ASSERT_FALSE(read);
            EXPECT_TRUE(read.error().contains("tables")) << read.error();
        }
}
