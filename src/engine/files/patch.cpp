#include "patch.h"

#include <algorithm>
#include <bit>
#include <memory>
#include <stdexcept>
#include <zstd.h>

// The compressor looks up repetitions in the old text, so only what is new takes up space.
std::string CreatePatch(std::string_view before, std::string_view after) {
    const std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(),
                                                                      &ZSTD_freeCCtx);
    const int bitsOfBoth = int(std::bit_width(before.size() + after.size()));
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_windowLog, std::clamp(bitsOfBoth, 10, 27));
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_checksumFlag, 1);
    ZSTD_CCtx_refPrefix(packer.get(), before.data(), before.size());
    std::string patch(ZSTD_compressBound(after.size()), '\0');
    const std::size_t size =
        ZSTD_compress2(packer.get(), patch.data(), patch.size(), after.data(), after.size());
    if (ZSTD_isError(size)) throw std::runtime_error(ZSTD_getErrorName(size));
    patch.resize(size);
    return patch;
}

std::optional<std::string> ApplyPatch(std::string_view before, std::string_view patch) {
    const auto size = ZSTD_getFrameContentSize(patch.data(), patch.size());
    if (size == ZSTD_CONTENTSIZE_UNKNOWN || size == ZSTD_CONTENTSIZE_ERROR) return {};
    const std::unique_ptr<ZSTD_DCtx, decltype(&ZSTD_freeDCtx)> unpacker(ZSTD_createDCtx(),
                                                                        &ZSTD_freeDCtx);
    ZSTD_DCtx_refPrefix(unpacker.get(), before.data(), before.size());
    std::string after(size, '\0');
    if (ZSTD_decompressDCtx(unpacker.get(), after.data(), size, patch.data(), patch.size()) != size)
        return {};
    return after;
}
