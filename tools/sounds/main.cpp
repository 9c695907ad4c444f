// Makes a sound out of its recipe:
//
//   sounds RECIPE.json OUTPUT.ogg
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "recipe.h"

#include <algorithm>
#include <cstdio>
#include <exception>
#include <stdexcept>
#include <vorbis/vorbisenc.h>

namespace {
template <class T> T ValueOrThrow(std::expected<T, std::string> result) {
    if (!result) throw std::runtime_error(result.error());
    if constexpr (!std::is_void_v<T>) return std::move(*result);
}

SoundRecipe Read(const std::string& text) {
    const JsonText json = ValueOrThrow(JsonText::Parse(text, JsonText::Content));
    SoundRecipe recipe;
    std::vector<std::string> problems;
    json.Top().Read(memberType<SoundRecipe>, &recipe, problems);
    if (!problems.empty()) throw std::runtime_error(problems.front());
    if (!(recipe.peak > 0 && recipe.peak <= 0.8f))
        throw std::runtime_error("\"peak\" lies between 0 and 0.8");
    if (recipe.Play().empty()) throw std::runtime_error("nothing would be heard");
    return recipe;
}

void Add(const ogg_page& page, std::string& file) {
    file.append(reinterpret_cast<const char*>(page.header), std::size_t(page.header_len));
    file.append(reinterpret_cast<const char*>(page.body), std::size_t(page.body_len));
}

class VorbisWriter {
public:
    VorbisWriter() {
        constexpr int channels = 1, streamNumber = 1;  // a fixed one: the same bytes each time
        constexpr float quality = 0.5f;
        vorbis_info_init(&info_);
        if (vorbis_encode_init_vbr(&info_, channels, SoundRecipe::rate, quality))
            throw std::runtime_error("The Vorbis library refuses this kind of sound");
        vorbis_comment_init(&comment_);
        vorbis_analysis_init(&analysis_, &info_);
        vorbis_block_init(&analysis_, &block_);
        ogg_stream_init(&stream_, streamNumber);
    }
    ~VorbisWriter() {
        ogg_stream_clear(&stream_);
        vorbis_block_clear(&block_);
        vorbis_dsp_clear(&analysis_);
        vorbis_comment_clear(&comment_);
        vorbis_info_clear(&info_);
    }
    VorbisWriter(const VorbisWriter&) = delete;

    std::string Write(const std::vector<float>& sound) {
        WriteHeader();
        constexpr std::size_t part = 4096;
        for (std::size_t from = 0; from < sound.size(); from += part) {
            const std::size_t count = std::min(part, sound.size() - from);
            std::copy_n(&sound[from], count, vorbis_analysis_buffer(&analysis_, int(count))[0]);
            vorbis_analysis_wrote(&analysis_, int(count));
            WriteBlocks();
        }
        vorbis_analysis_wrote(&analysis_, 0);  // the end
        WriteBlocks();
        return std::move(file_);
    }

private:
    void WriteHeader() {
        ogg_packet packets[3];
        vorbis_analysis_headerout(&analysis_, &comment_, &packets[0], &packets[1], &packets[2]);
        for (ogg_packet& packet : packets) ogg_stream_packetin(&stream_, &packet);
        for (ogg_page page; ogg_stream_flush(&stream_, &page);) Add(page, file_);
    }

    void WriteBlocks() {
        while (vorbis_analysis_blockout(&analysis_, &block_) == 1) {
            vorbis_analysis(&block_, nullptr);
            vorbis_bitrate_addblock(&block_);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&analysis_, &packet);)
                ogg_stream_packetin(&stream_, &packet);
            for (ogg_page page; ogg_stream_pageout(&stream_, &page);) Add(page, file_);
        }
    }

    vorbis_info info_;
    vorbis_comment comment_;
    vorbis_dsp_state analysis_;
    vorbis_block block_;
    ogg_stream_state stream_;
    std::string file_;
};
}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("sounds RECIPE.json OUTPUT.ogg\n", stderr);
        return 2;
    }
    try {
        const SoundRecipe recipe = Read(ValueOrThrow(FileSystem::ReadAllText(arguments[1])));
        ValueOrThrow(FileSystem::WriteAllBytes(arguments[2], VorbisWriter().Write(recipe.Play())));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], error.what());
        return 1;
    }
}
