# The rules: all rooms of the board, except this one and those that play and show levels.
set(rules ${rooms})
list(FILTER rules INCLUDE REGEX "^board/[a-z]+$")
list(REMOVE_ITEM rules board/game board/play board/view)
game_module(LINKS ${rules} foundation/files REGISTERS RegisterBoard
            TESTS foundation/console)
