game_module(LINKS boot/constants boot/di cloud/sync diagnostics/log engine/host engine/node engine/web
                  foundation/console foundation/fibers foundation/files foundation/text persistence/store ui/languages
            LIBRARIES service_web
            TESTS service/library)
