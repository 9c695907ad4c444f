game_module(LINKS engine/assets engine/draw/cameras engine/host engine/node foundation/events foundation/records
            PACKAGES icu-i18n icu-uc TESTS ui/toolkit/widgets ui/views/widgets)
