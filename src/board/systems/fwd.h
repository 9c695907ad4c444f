// Forward declarations of the board's classes.
#pragma once

// Without a stated underlying type, an enum class is an int, so these can be used by value after
// the declaration alone. A definition with a different type wouldn't compile alongside it.
enum class HitType;
enum class LevelType;
enum class MatchColors;

struct BoardParams;
struct BoardParts;
struct Coord;
struct HitInfo;
struct IAttackSystem;
struct IBoardStability;
struct IDisabledCellPredicate;
struct IDynamicDifficultyAdjustmentFacade;
struct IGameboardPausing;
struct IRandom;
struct ISystem;
struct SettingsBlock;

class AttackScope;
class BoardInput;
class Cell;
class Cells;
class GameBoardSettings;
class IGameBoard;
class LevelData;
class MovesTracker;
class Piece;
class PieceComponent;
class PieceDefinition;
class PieceDefinitions;
class Pieces;
class RuntimeState;
