#pragma once
#include "IErrorMessageProvider.h"

struct ErrorMessageProvider : IErrorMessageProvider {
    DialogStrings GetNoInternetErrorStrings() const override;
    DialogStrings GetMissingNameErrorStrings() const override;
    DialogStrings GetMissingAvatarErrorStrings() const override;
};
