// Digests and signatures.
#pragma once
#include <string>
#include <string_view>

enum class HashKind { Md5, Sha1, Sha256 };

std::string ComputeHash(HashKind kind, std::string_view bytes);
std::string ComputeHmac(HashKind kind, std::string_view key, std::string_view bytes);

std::string ToHex(std::string_view bytes);       // "0aff"
std::string ToUpperHex(std::string_view bytes);  // "0AFF"

// A version number for a document, computed from its bytes. Never 0.
int VersionOf(std::string_view bytes);

std::string RandomBytes(int count);  // cryptographically secure

// For names of cached files: the MD5 of the text in upper-case hexadecimal, where each character
// outside ASCII counts as "?".
std::string CreateMd5(std::string_view text);
