game_module(LINKS boot/lifecycle cloud/accounts cloud/profiles engine/canvas foundation/console foundation/fibers
                  foundation/text mainflow/forms ui/languages ui/views/stack ui/views/widgets
            TESTS ui/views/animations ui/views/canvas)
