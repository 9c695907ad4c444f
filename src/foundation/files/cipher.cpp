#include "cipher.h"

#include "hash.h"

#include <memory>
#include <openssl/evp.h>
#include <stdexcept>

namespace {
constexpr std::size_t nonceLength = 12, tagLength = 16;  // bytes, usual for AES-GCM

unsigned char* BytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* BytesOf(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

// One encryption or decryption. The encrypted data are a nonce, the text and a tag, which makes
// sure that neither the text nor its place was changed.
class CipherOperation {
public:
    CipherOperation(std::string_view secret, std::string_view place, std::string_view nonce,
                    bool encrypts)
        : context_(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free) {
        const std::string key = ComputeHash(HashKind::Sha256, secret);
        int length = 0;
        if (EVP_CipherInit_ex(context_.get(), EVP_aes_256_gcm(), nullptr, BytesOf(key),
                              BytesOf(nonce), encrypts) != 1 ||
            EVP_CipherUpdate(context_.get(), nullptr, &length, BytesOf(place), int(place.size())) !=
                1)
            throw std::runtime_error("Encryption failed");
    }

    std::string Turn(std::string_view text) const {
        std::string turned(text.size(), '\0');
        int length = 0;
        EVP_CipherUpdate(context_.get(), BytesOf(turned), &length, BytesOf(text), int(text.size()));
        return turned;
    }
    bool Finish() const {
        unsigned char rest[tagLength];
        int length = 0;
        return EVP_CipherFinal_ex(context_.get(), rest, &length) == 1;
    }
    std::string Tag() const {
        std::string tag(tagLength, '\0');
        EVP_CIPHER_CTX_ctrl(context_.get(), EVP_CTRL_GCM_GET_TAG, tagLength, tag.data());
        return tag;
    }
    void Expect(std::string tag) const {
        EVP_CIPHER_CTX_ctrl(context_.get(), EVP_CTRL_GCM_SET_TAG, tagLength, tag.data());
    }

private:
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context_;
};
}  // namespace

std::string Encrypt(std::string_view secret, std::string_view place, std::string_view text) {
    const std::string nonce = RandomBytes(nonceLength);
    const CipherOperation sealing(secret, place, nonce, true);
    const std::string turned = sealing.Turn(text);
    if (!sealing.Finish()) throw std::runtime_error("Encryption failed");
    return nonce + turned + sealing.Tag();
}

std::optional<std::string> Decrypt(std::string_view secret, std::string_view place,
                                   std::string_view bytes) {
    if (bytes.size() < nonceLength + tagLength) return {};
    const CipherOperation sealing(secret, place, bytes.substr(0, nonceLength), false);
    std::string text =
        sealing.Turn(bytes.substr(nonceLength, bytes.size() - nonceLength - tagLength));
    sealing.Expect(std::string(bytes.substr(bytes.size() - tagLength)));
    if (!sealing.Finish()) return {};
    return text;
}
