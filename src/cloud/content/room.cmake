game_module(LINKS boot/di engine/assets engine/files engine/node foundation/events foundation/fibers foundation/files
                  foundation/flows foundation/log foundation/text foundation/time PACKAGES icu-uc)
