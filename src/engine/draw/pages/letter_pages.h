// Places drawn letters on pages of their own, in the same textures as the pictures.
#pragma once
#include "engine/text/letter_images.h"
#include "pages.h"

#include <memory>

class LetterPages final : public ILetterPages {
public:
    explicit LetterPages(Pages& pages);
    ~LetterPages() override;

    bool Add(int width, int height, const std::uint32_t* pixels, Place& place) override;
    void Clear() override;

private:
    static constexpr int maxPages = 12;
    struct Packer;

    void StartPage();

    Pages& pages_;
    PageOwner owners_[maxPages];
    int used_ = 0;
    std::unique_ptr<Packer> packer_;  // for the last page in use
};
