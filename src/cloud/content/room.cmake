game_module(LINKS boot/constants boot/di cloud/downloads cloud/requests engine/assets engine/files engine/node
                  foundation/events foundation/fibers foundation/files foundation/flows foundation/log foundation/records
                  foundation/text foundation/time persistence/store
            PACKAGES icu-uc TESTS cloud/client service/web)
