game_module(LINKS foundation/log foundation/records foundation/values
            PACKAGES freetype2 harfbuzz fribidi icu-uc)
