game_module(LINKS analytics/events boot/constants boot/di cloud/requests engine/assets engine/files engine/node engine/web
                  foundation/events foundation/fibers foundation/files foundation/flows foundation/log foundation/random
                  foundation/records foundation/text foundation/threads foundation/time persistence/store
            PACKAGES icu-uc TESTS cloud/client service/web)
