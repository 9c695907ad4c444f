#include "gzip.h"

#include <stdexcept>
#include <zlib.h>

namespace {
constexpr int gzipWindow = 15 + 16;  // the largest window; 16 selects the gzip format

z_stream StreamOver(std::string_view bytes) {
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = uInt(bytes.size());
    return stream;
}
}  // namespace

std::string Compress(std::string_view bytes) {
    z_stream stream = StreamOver(bytes);
    if (deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, gzipWindow, 8, Z_DEFAULT_STRATEGY))
        throw std::runtime_error("Not enough memory to compress");
    std::string packed(deflateBound(&stream, uLong(bytes.size())), '\0');
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = uInt(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::expected<std::string, std::string> Decompress(std::string_view bytes, std::size_t mostBytes) {
    z_stream stream = StreamOver(bytes);
    if (inflateInit2(&stream, gzipWindow))
        throw std::runtime_error("Not enough memory to decompress");
    std::string unpacked;
    int state = Z_OK;
    while (state == Z_OK && unpacked.size() <= mostBytes) {
        char part[1 << 14];
        stream.next_out = reinterpret_cast<Bytef*>(part);
        stream.avail_out = sizeof part;
        state = inflate(&stream, Z_NO_FLUSH);
        unpacked.append(part, sizeof part - stream.avail_out);
    }
    inflateEnd(&stream);
    if (unpacked.size() > mostBytes)
        return std::unexpected(std::string(tooLongError) + std::to_string(mostBytes) + " bytes");
    if (state == Z_BUF_ERROR) return std::unexpected("is cut off");
    if (state != Z_STREAM_END) return std::unexpected("isn't in the gzip format");
    return unpacked;
}
