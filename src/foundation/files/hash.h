// Digests and signatures.
#pragma once
#include <string>
#include <string_view>

enum class HashKind { Md5, Sha1, Sha256 };

std::string ComputeHash(HashKind kind, std::string_view bytes);
std::string ComputeHmac(HashKind kind, std::string_view key, std::string_view bytes);

std::string ToHex(std::string_view bytes);         // "0aff"
std::string ToCapitalHex(std::string_view bytes);  // "0AFF"

// Of documents that are compared by number: another one when the bytes are others, never 0.
int VersionOf(std::string_view bytes);

std::string RandomBytes(int count);  // that nobody can guess

// Names cached files: the digest of the text with "?" for each letter outside ASCII, in capital
// hexadecimal.
std::string CreateMd5(std::string_view text);
