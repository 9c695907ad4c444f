#include "hash.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace {
const EVP_MD* MethodOf(HashKind kind) {
    switch (kind) {
        case HashKind::Md5: return EVP_md5();
        case HashKind::Sha1: return EVP_sha1();
        case HashKind::Sha256: break;
    }
    return EVP_sha256();
}

std::string Hexadecimal(std::string_view bytes, const char* digits) {
    std::string text;
    for (const unsigned char byte : bytes) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}
}  // namespace

std::string ComputeHash(HashKind kind, std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &length, MethodOf(kind), nullptr);
    return {digest, digest + length};
}

std::string ComputeHmac(HashKind kind, std::string_view key, std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    HMAC(MethodOf(kind), key.data(), int(key.size()),
         reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), digest, &length);
    return {digest, digest + length};
}

std::string ToHex(std::string_view bytes) { return Hexadecimal(bytes, "0123456789abcdef"); }

std::string ToUpperHex(std::string_view bytes) { return Hexadecimal(bytes, "0123456789ABCDEF"); }

int VersionOf(std::string_view bytes) {
    return 1 + std::stoi(ToHex(ComputeHash(HashKind::Md5, bytes)).substr(0, 7), nullptr, 16);
}

std::string RandomBytes(int count) {
    std::string bytes(std::size_t(count), '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), count) == 1) return bytes;
    throw std::runtime_error("The system can't provide random numbers");
}

std::string CreateMd5(std::string_view text) {
    std::string plain;
    for (const char c : text)
        if ((c & 0xC0) != 0x80) plain += c & 0x80 ? '?' : c;  // one "?" for each character
    return ToUpperHex(ComputeHash(HashKind::Md5, plain));
}
