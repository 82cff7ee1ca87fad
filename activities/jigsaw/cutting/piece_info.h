#pragma once
#include <optional>
#include <string>
#include <vector>

namespace jigsaw {

// Puzzle files store these numbers.
enum class EJointType { Male, Female }; // the tab, the socket
enum class EJointPosition { Top, Left, Right, Bottom };

struct SJointInfo {
    EJointType _jointType{};
    EJointPosition _jointPosition{};
    int _jointWidth = 0, _jointHeight = 0; // pixels

    std::string ToString() const;
    bool operator==(const SJointInfo&) const = default;
};

/// The joints of one piece: at most one on each side, none along the picture's edge.
class SPieceInfo {
public:
    explicit SPieceInfo(int pieceId) : _id(pieceId) {}

    int ID() const { return _id; } // row × columns + column, from the lower left
    int TotalJoints() const { return int(_joints.size()); }
    bool AddJoint(SJointInfo joint); // false if that side has one already
    bool HaveJoint(EJointPosition position) const { return GetJoint(position).has_value(); }
    bool HasTab(EJointPosition position) const;
    std::optional<SJointInfo> GetJoint(EJointPosition position) const;
    SJointInfo operator[](EJointPosition position) const; // throws if there is none
    const std::vector<SJointInfo>& GetJoints() const { return _joints; }

    std::string ToString() const;
    bool operator==(const SPieceInfo&) const = default;

private:
    int _id;
    std::vector<SJointInfo> _joints;
};

}
